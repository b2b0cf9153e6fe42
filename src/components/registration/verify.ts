import type { Mandate, Verify } from '@/api/registration'
import { call, ok } from '@/platform/request'

/** How a registration stands: null where there is none, nothing where that couldn't be asked. */
export type Standing = Partial<Verify> | null | undefined

/** Asks for it. If it `tells`, the user learns why there was no answer. */
export async function askVerify(mandate: Mandate = {}, tells = false): Promise<Standing> {
  const reply = await call('GET /merch/query', mandate)
  const { code, data } = reply
  if (code === undefined) return void (tells && ok(reply))
  if (code > 1) return {}
  return code && data && !Array.isArray(data) ? (data as Verify) : null
}

/** Was a registration refused, so that it may be corrected? */
export const isCorrectable = (verify: Standing) =>
  ['N', 'F'].includes(verify?.audit_status ?? '') && Number(verify!.is_edit) === 1
