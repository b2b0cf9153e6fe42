import type { Link } from '@/pages'
import { to } from '@/corvex'
import { ask, toast } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { call, ok } from '@/platform/request'
import type { Query } from '@/platform/url'
import { isCorrectable, type Standing } from './verify'

// Where people are led who want to sell here, by how their registration stands.

export const forms = {
  company: '/pages/user/fuwu/ruzhuZiLiao',
  personal: '/pages/user/fuwu/ruzhuPersonal',
} satisfies Record<string, Link>

type Goal = 'correct' | 'waits' | 'result' | 'opens' | 'console' | 'form' | 'nothing'

const isIn = (states: string) => (verify: Standing) =>
  Boolean(verify?.audit_status && states.includes(verify.audit_status))

/**
 * The first that fits counts. It leads elsewhere for merchants themselves than for agents, who look at an offline store or
 * at an online one.
 */
const table: [fits: (verify: Standing) => boolean, own: Goal, offline: Goal, online: Goal][] = [
  [isCorrectable, 'correct', 'correct', 'correct'],
  [isIn('NF'), 'waits', 'waits', 'waits'],
  [isIn('A'), 'result', 'result', 'result'],
  [isIn('Y'), 'console', 'opens', 'console'],
  [verify => verify === null, 'form', 'form', 'form'],
  [() => true, 'console', 'nothing', 'console'],
]

const columns = { own: 1, offline: 2, online: 3 } as const

export const goalOf = (verify: Standing, who: keyof typeof columns) =>
  table.find(([fits]) => fits(verify))![columns[who]]

/** Leads on from a page by what the server says, unless the user has turned back before it has. */
export function useWays() {
  const onTop = useOnTop()
  const go = (url: Link, query?: Query) => onTop() && to(url, query)
  const say = (text: string) => onTop() && toast(text)

  /** `correct` and `form` are up to whoever asks. */
  const follow: Record<Goal, (open: () => unknown, reason?: string) => unknown> = {
    correct: async (open, reason) => onTop() && (await ask(reason || '资料验证失败')) && open(),
    waits: () => say('审核中~'),
    result: () => go('/pages/user/fuwu/ruzhuJieGuo'),
    opens: () => say('业务开通中'),
    console: () => go('/pages/shopsys/aishops/setting'),
    form: open => onTop() && open(),
    nothing: () => {},
  }

  /** An online shop has an entry of its own. Does it leave the way to the registration? */
  async function isLeftToRegistration() {
    const reply = await call('POST /merch/entryStatus', {})
    if (!ok(reply)) return false
    const status = Number(reply.data.status)
    if (status === 5) return true
    if (status === 6) say(reply.msg)
    else if (status === 3) await go('/pages/newShop/perfectinfo/copyinfo')
    else await go('/pages/newShop/applyfor/applyfor', { status })
    return false
  }

  /** Whoever has a store already goes there. */
  async function hasStore() {
    const reply = await call('POST /corvex.user/isShop', {})
    if (!ok(reply)) return true
    const { is_shop, shop_type } = reply.data
    if (is_shop && Number(shop_type) === 2) say('您已入驻线上联盟商城')
    else if (is_shop) await go('/pages/shopsys/aishops/index')
    return is_shop
  }

  return { follow, isLeftToRegistration, hasStore }
}
