import type { Mandate, Verify } from '@/api/registration'
import { call } from '@/platform/request'

/** How a registration stands: null where there is none, nothing where that couldn't be asked. */
export type Standing = Partial<Verify> | null | undefined

export async function askVerify(mandate: Mandate = {}): Promise<Standing> {
  const { code, data } = await call('GET /merch/query', mandate)
  if (code === undefined) return
  if (code > 1) return {}
  return code && data && !Array.isArray(data) ? (data as Verify) : null
}

/** It was refused, and may be corrected. */
export const isCorrectable = (verify: Standing) =>
  ['N', 'F'].includes(verify?.audit_status ?? '') && Number(verify!.is_edit) === 1
