import { shallowRef } from 'vue'
import type { Mandate, Paper, StoredPaper, Verify } from '@/api/registration'
import { call, isLost, ok } from '@/platform/request'
import { user } from '@/store/user'
import { useNeeded } from '@/ui/lists/needed'
import { type Kind, readPaper } from './paper'
import { askVerify, isCorrectable, type Standing } from './verify'

export const noBank = { id: 0, name: '' }

const locked = '资料暂时不能修改'
const standings: Record<Verify['audit_status'], string> = {
  ...{ A: '资料正在审核中，不用再提交', Y: '您已入驻成功，不用再提交' },
  ...{ N: locked, F: locked, V: locked },
}

interface State {
  paper: Paper
  address: string
  placed: boolean
  bank: typeof noBank
  branch: string
}

/**
 * Brings a registration that was refused back into the form, to be corrected. Without a mandate there is none. What has been
 * typed since the form stands there stays, and so does what was `chosen` on the way there.
 */
export function useRefused(kind: Kind, mandate: Mandate | null, state: State, chosen: Partial<Paper>) {
  const before = JSON.parse(JSON.stringify(state.paper)) as Paper
  const verify = shallowRef<Standing>(mandate ? undefined : null)
  const isCorrected = () => isCorrectable(verify.value)

  function take(stored: StoredPaper, reg_id: number) {
    const { paper } = state
    const isUntouched = (name: string) => {
      const key = name as keyof Paper
      return JSON.stringify(paper[key]) === JSON.stringify(before[key])
    }
    if (isUntouched('branch_code')) Object.assign(state, { bank: noBank, branch: stored.bank_name })
    if (isUntouched('lng')) Object.assign(state, { address: '', placed: true })
    const untouched = Object.entries(readPaper(stored, kind)).filter(([name]) => isUntouched(name))
    const own = { reg_id, id_number: mandate?.user_id ?? '' }
    Object.assign(paper, Object.fromEntries(untouched), own, chosen)
  }

  /** Is it known how things stand? */
  async function load() {
    if (verify.value !== undefined) return true
    const found = await askVerify(mandate!)
    if (isCorrectable(found) && state.paper.reg_id !== found!.id) {
      const stored = await call('GET /merch/getShopData', {
        reg_id: found!.id!,
        ...(mandate!.user_id && mandate),
      })
      if (isLost(stored)) return false
      if (ok(stored)) take(stored.data, found!.id!)
    }
    verify.value = found
    // Guests are on their way to the login.
    return found !== undefined || !user.isLogin
  }
  void useNeeded(load).load()

  /** Whoever can't register, or not again, learns it before they fill in the form. */
  function notice() {
    const { audit_status, audit_desc } = verify.value ?? {}
    return isCorrected() ? `驳回原因：${audit_desc}` : audit_status && standings[audit_status]
  }

  return { load, isCorrected, notice }
}
