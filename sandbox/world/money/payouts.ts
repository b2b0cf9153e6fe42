import Big from 'big.js'
import type { World } from '..'
import type { PayoutFrame } from '../../../src/api/frames'
import { tell } from '../chat/notices'
import { midnight } from '../clock'
import { type Person, personById } from '../people/people'
import { hasSeen, see } from '../seen'
import { wantedAccount } from './channels'
import { type Account, balance, book, entries, type Entry, transfer } from './ledger'
import { sumOf } from './sums'

/** Earnings that are paid out at once: to an account outside, or to the balance. */
export type PayoutKind = PayoutFrame['message']['type']

const titles: Record<PayoutKind, string> = {
  czb: '加油分红',
  czb_pid: '加油消费合伙人收益',
  mobile: '话费收益',
  mobile_pid: '话费消费合伙人收益',
  redis: '收益',
}

export const payoutKinds = Object.keys(titles) as PayoutKind[]

type Payout = Entry & { kind: PayoutKind }

export const isPayout = (entry: Entry): entry is Payout => Object.hasOwn(titles, entry.kind)

/** Where an account outside lies, as its owner has tied it. */
const outside = ({ thirds }: Person, account: Account) =>
  account === 'wechat' ? thirds.weixin : account === 'alipay' ? thirds.alipay : undefined

/** People can turn off that they hear of what goes to their accounts outside. */
export function isQuiet(world: World, { user, account }: Entry) {
  const person = personById(world, user)!
  return !person.pay_switch && outside(person, account) !== undefined
}

const places = { wechat: '微信零钱', alipay: '支付宝零钱', money: 'KTZ余额' }

export function payOut(
  world: World,
  user: number,
  kind: PayoutKind,
  amount: string,
  account: keyof typeof places,
  { title = titles[kind], ref }: { title?: string; ref?: string } = {},
) {
  const payout = book(world, { user, account, amount: Big(amount).round(2), kind, title, ref }) as Payout
  if (isQuiet(world, payout)) {
    see(world, user, `payout ${payout.id}`)
    return payout
  }
  const about = kind.startsWith('czb')
    ? '加油补贴'
    : kind.startsWith('mobile')
      ? '充话费补贴'
      : '分享红包补贴'
  const facts = { money: payout.amount, pay_text: places[account], memo: title }
  tell(world, user, 'notice', `${about}打款成功通知`, '', facts)
  return payout
}

/** Subsidies wait until there is an account that they can go to. */
export function payWaiting(world: World, user: number, to: 'wechat' | 'alipay') {
  const amount = balance(world, user, 'subsidy_score_money')
  if (!Number(amount)) return false
  transfer(
    world,
    { user, kind: 'subsidy', title: '现金补贴打款' },
    { subsidy_score_money: `-${amount}`, [to]: amount },
  )
  return true
}

/** Pays out at midnight what has come until then, to whoever has an account for it. */
export function paySubsidies(world: World) {
  const today = midnight(world)
  if (world.subsidised >= today) return
  world.subsidised = today
  for (const person of world.people) {
    const to = wantedAccount(person)
    if (to === 'green_point') continue
    const known = entries(world, person.id, 'subsidy_score_money')
    const due = sumOf(known.filter(({ createtime }) => createtime < today))
    if (!due.gt(0)) continue
    const payout = { user: person.id, kind: 'subsidy', title: '现金补贴打款', createtime: today } as const
    transfer(world, payout, { subsidy_score_money: due.neg(), [to]: due })
  }
}

/**
 * Where a subsidy went, or will go; nowhere as long as nobody has named an account for it. Who takes another account
 * later finds the old payouts where they were.
 */
export function subsidyChannel(world: World, { user, createtime }: Entry) {
  const payout = world.ledger.find(
    entry =>
      entry.user === user &&
      entry.kind === 'subsidy' &&
      (entry.account === 'wechat' || entry.account === 'alipay') &&
      entry.createtime >= createtime,
  )
  const next = wantedAccount(personById(world, user)!)
  return payout?.account ?? (next !== 'green_point' ? next : undefined)
}

/** The frame that tells of it, with the account as the payment service shows it. */
export function payoutFrame(world: World, { user, kind, amount, account, title }: Payout): PayoutFrame {
  const person = personById(world, user)!
  const { avatar, nickname } = person
  return {
    type: 'redis',
    message: {
      type: kind,
      title: `${title}到账啦`,
      money: Big(amount).toFixed(2),
      avatar,
      nickname: outside(person, account)?.nickname ?? nickname,
      types: account,
    },
  }
}

/** What a person hasn't been told of. */
export const payoutsToTell = (world: World, user: number) =>
  world.ledger
    .filter(isPayout)
    .filter(({ id, user: owner }) => owner === user && !hasSeen(world, user, `payout ${id}`))

export function seePayouts(world: World, user: number, kind: PayoutKind) {
  for (const payout of payoutsToTell(world, user))
    if (payout.kind === kind) see(world, user, `payout ${payout.id}`)
}
