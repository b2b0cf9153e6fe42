import Big from 'big.js'
import type { World } from '..'
import { refuse } from '../../outcome'
import { nextId, now } from '../clock'
import type { PayoutKind } from './payouts'
import { sumOf } from './sums'

/** The accounts that every person has, named as in the user record, and those outside that money is paid out to. */
export const accounts = {
  money: '钱包余额',
  dz_redpacket: 'Dovena红包',
  green_point: '消费券',
  free_coupon: '免费券',
  common_coupon: '联盟券',
  subsidy_score_money: '现金补贴',
  dataScore: '数据红包',
  czb_price: '加油礼金卡',
  mobile_recharge_price: '话费礼金卡',
  power_price: '电费礼金卡',
  score: '积分',
  stored: '门店储值',
  business_num: '数商名额',
  coins: 'Dov币',
  takings: '门店货款',
  settling: '待结算收益',
  withdrawing: '提现中',
  fee: '提现手续费',
  wechat: '微信零钱',
  alipay: '支付宝余额',
}

export type Account = keyof typeof accounts

/** What an entry is for. */
export type EntryKind =
  | 'active'
  | 'bounty'
  | 'daily'
  | 'data'
  | 'dividend'
  | 'expired'
  | 'gift'
  | 'income'
  | 'order'
  | 'partner'
  | 'recharge'
  | 'redpacket'
  | 'refund'
  | 'release'
  | 'rent'
  | 'signin'
  | 'software'
  | 'subsidy'
  | 'takings'
  | 'tip'
  | 'transfer'
  | 'upgrade'
  | 'withdraw'
  | PayoutKind

/** Something came in (`amount` above zero) or went out (below). */
export interface Entry {
  id: number
  user: number
  account: Account
  amount: string
  kind: EntryKind
  title: string
  /** The record that it belongs to, such as an order number. */
  ref: string
  createtime: number
}

export const entries = (world: World, user: number, account: Account) =>
  world.ledger.filter(entry => entry.user === user && entry.account === account)

/** Something that was given. What comes back from an order had only been spent. */
export const isGain = ({ kind, amount }: Pick<Entry, 'kind' | 'amount'>) =>
  kind !== 'order' && Number(amount) > 0

/** The entries of an account as its log shows them: the latest first, each with the balance before and after it. */
export function movements(world: World, user: number, account: Account) {
  let after = Big(0)
  return entries(world, user, account)
    .map(entry => {
      const before = after
      after = after.plus(entry.amount)
      return { ...entry, before: before.toFixed(2), after: after.toFixed(2) }
    })
    .reverse()
}

export const balance = (world: World, user: number, account: Account) =>
  sumOf(entries(world, user, account)).toFixed(2)

type Booking = Omit<Entry, 'id' | 'amount' | 'createtime' | 'ref'> & {
  amount: Big.BigSource
  ref?: string
  /** When it was due, if that wasn't now. */ createtime?: number
}

/** The only way in which a balance changes. What isn't there can't be spent. */
export function book(world: World, { amount, ref = '', createtime = now(world), ...booking }: Booking) {
  const sum = Big(amount)
  if (sum.lt(0) && sum.plus(balance(world, booking.user, booking.account)).lt(0))
    refuse(`${accounts[booking.account]}不足`)
  const entry: Entry = { ...booking, id: nextId(world), amount: sum.toFixed(), ref, createtime }
  // What was due before others stands before them, however late it is booked.
  world.ledger.splice(world.ledger.findLastIndex(other => other.createtime <= createtime) + 1, 0, entry)
  return entry
}

/** Between the accounts of a person: what leaves some comes into others, and nothing gets lost on the way. */
export function transfer(
  world: World,
  booking: Omit<Booking, 'account' | 'amount'>,
  amounts: Partial<Record<Account, Big.BigSource>>,
) {
  const lines = Object.entries(amounts)
    .map(([account, amount]) => ({ ...booking, account: account as Account, amount: Big(amount) }))
    .filter(({ amount }) => !amount.eq(0))
    .sort((a, b) => a.amount.cmp(b.amount))
  if (!sumOf(lines).eq(0)) throw new Error('收支不平')
  for (const line of lines) book(world, line)
}

/** What somebody sends as an amount, which may be anything: in whole fen, and above zero unless `least` says otherwise. */
export function wholeFen(
  amount: unknown,
  { refusal = '请填写正确金额', least = 0.01, most = 999_999_999.99 } = {},
) {
  const isText = typeof amount === 'string' || typeof amount === 'number'
  if (!isText || !/^(\d+(\.\d{0,2})?|\.\d{1,2})$/.test(String(amount))) return refuse(refusal)
  const sum = Big(String(amount))
  return sum.gte(least) && sum.lte(most) ? sum : refuse(refusal)
}
