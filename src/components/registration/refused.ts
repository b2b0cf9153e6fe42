import { shallowRef, watch } from 'vue'
import type { Mandate, Paper, StoredPaper, Verify } from '@/api/registration'
import { call, isLost, ok } from '@/platform/request'
import { sameUser, user } from '@/store/user'
import { useNeeded } from '@/ui/lists/needed'
import { newsFrom } from './merge'
import { blankPaper, type Kind, readPaper } from './paper'
import { askVerify, isCorrectable, type Standing } from './verify'

export const noBank = { id: 0, name: '' }

const locked = '资料暂时不能修改'
const standings: Record<Verify['audit_status'], string> = {
  ...{ A: '资料正在审核中，不用再提交', Y: '您已入驻成功，不用再提交' },
  ...{ N: locked, F: locked, V: locked },
}

interface State {
  paper: Paper
  /** What the server had when the form took it over last. */
  known?: Paper
  address: string
  bank: typeof noBank
  branch: string
}

interface Options {
  /** Whose registration it is. An agent may not have named them yet: then there is none. */
  whose: () => Mandate | undefined
  /** What was chosen on the way to the form counts. */
  chosen: Partial<Paper>
}

/** Brings a registration that was refused back into the form, to be corrected. */
export function useRefused(kind: Kind, state: State, { whose, chosen }: Options) {
  const before = JSON.parse(JSON.stringify(state.paper)) as Paper
  const verify = shallowRef<Standing>()
  /** Somebody else has filed it for the user. */
  const isOfOthers = shallowRef(false)
  /** The registration that the form corrects. */
  const corrected = () => (isCorrectable(verify.value) ? verify.value!.id : undefined)

  function take(stored: StoredPaper) {
    const there = { ...readPaper(stored, kind), id_number: state.paper.id_number }
    const news = newsFrom({
      ...{ here: state.paper, known: state.known, there, isOfOthers: isOfOthers.value },
      before: isOfOthers.value ? blankPaper(kind) : before,
    })
    if ('branch_code' in news) Object.assign(state, { bank: noBank, branch: stored.bank_name })
    if ('lng' in news) state.address = ''
    Object.assign(state.paper, news, chosen)
    state.known = there
  }

  /** Finds out how things stand now. Is it known? If it `tells`, the user learns why not. */
  async function renew(tells = false) {
    const isSame = sameUser()
    const mandate = whose()
    const found = mandate ? await askVerify(mandate, tells) : null
    if (found === undefined || !isSame()) return false
    if (isCorrectable(found)) {
      const stored = await call('GET /merch/getShopData', {
        reg_id: found!.id!,
        ...(mandate!.user_id && mandate),
      })
      if (!isSame()) return false
      if (isLost(stored)) {
        if (tells) ok(stored)
        return false
      }
      if (ok(stored)) {
        isOfOthers.value = mandate!.is_agent !== '1' && Boolean(stored.data.id_number)
        take(stored.data)
      }
    }
    verify.value = found
    return true
  }
  // Guests are on their way to the login.
  const { load } = useNeeded([async () => (await renew()) || !user.isLogin])
  void load()
  watch(
    () => user.id,
    id => id && load(),
  )

  /** Whoever can't register, or not again, learns it before they fill in the form. */
  function notice() {
    const { audit_status, audit_desc } = verify.value ?? {}
    if (!corrected()) return audit_status && standings[audit_status]
    const caution = isOfOthers.value ? '这份资料由他人代为提交，请逐项核对，特别是结算账户。' : ''
    return `${caution}驳回原因：${audit_desc}`
  }

  return { renew, corrected, notice }
}
