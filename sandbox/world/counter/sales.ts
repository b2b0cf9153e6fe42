import Big from 'big.js'
import type { World } from '..'
import { counterTexts } from '../../../src/api/counter'
import { refuse } from '../../outcome'
import { tell } from '../chat/notices'
import { isToday, nextId, now } from '../clock'
import { balance, book, wholeFen } from '../money/ledger'
import { merchantById } from '../merchants/merchants'
import { type Store, storeById } from '../merchants/stores'
import type { Way } from '../orders/payments'
import { acceptInviter, canInvite } from '../people/relations'
import { randomNumber } from '../random'
import { reward } from './rewards'
import { taken } from './takings'
import { sumOf } from '../money/sums'

/** What somebody has paid at the counter of a store, or is about to. All takings of the counters follow from these. */
export interface Sale {
  id: number
  /** The customer's name for this attempt: whoever asks again with it gets the same sale. */
  attempt: string
  user: number
  shop_id: number
  /** The payment service's number. */
  trade_no: string
  way: Extract<Way, 'wechat' | 'alipay' | 'red'>
  price: string
  /** What vouchers and alliance coupons pay of it, and what is left. */
  red_money: string
  common_money: string
  real_price: string
  /** The store's rates at that time. */
  discount: number
  free_coupon_rate: number
  /** What it earns: a red packet, or free coupons. */
  model: 1 | 2
  mark: string
  /** Asked for, taken by the payment service, received, or no longer to be received. */
  state: 'open' | 'taken' | 'paid' | 'closed'
  createtime: number
  paytime: number
  rewarded: boolean
}

/** What somebody may pay in a day above the limit that holds for all. */
export interface Allowance {
  user: number
  amount: string
  createtime: number
}

/** How a cashier lets people pay. */
export interface Wish {
  attempt: string
  money: string | number
  way: 'wechat' | 'alipay'
  mark?: string
  model?: 1 | 2
  /** Vouchers pay all of it, or as much as they can. */
  vouchers?: 'all' | 'part'
  /** Alliance coupons pay the part that the store allows. */
  alliance?: boolean
}

export const storeOf = (world: World, id: number | string) =>
  storeById(world, Number(id)) ?? refuse('店铺不存在')

export const isSettled = ({ state }: Sale) => state === 'taken' || state === 'paid'

const least = (...amounts: Big[]) => amounts.reduce((a, b) => (a.lt(b) ? a : b))

const dailyLimit = 5000

/** What may still be paid today. */
function allowanceLeft(world: World, user: number) {
  const mine = <T extends { user: number; createtime: number }>(rows: T[]) =>
    rows.filter(row => row.user === user).filter(isToday(world))
  const spent = sumOf(mine(world.sales).filter(isSettled), ({ price }) => price)
  return sumOf(mine(world.allowances)).plus(dailyLimit).minus(spent)
}

export const allowMore = (world: World, user: number, amount: string) =>
  world.allowances.push({ user, amount, createtime: now(world) })

/** Begins a sale, or finds the one that this attempt has led to. Vouchers that cover it settle it at once. */
export function sell(world: World, user: number, store: Store, wish: Wish): Sale {
  const price = wholeFen(wish.money, { refusal: '请输入支付金额' })
  const before = world.sales.findLast(sale => sale.user === user && sale.attempt === wish.attempt)
  if (before && isSettled(before)) return before
  if (price.gt(allowanceLeft(world, user))) refuse(counterTexts.overLimit)
  const there = Big(balance(world, user, 'green_point'))
  if (wish.vouchers && (there.eq(0) || (wish.vouchers === 'all' && there.lt(price))))
    refuse('消费券余额不足抵扣')
  const red = wish.vouchers ? least(there, price) : Big(0)
  const share = price.times(store.common_coupon_rate).div(100).round(2)
  const common = wish.alliance
    ? least(Big(balance(world, user, 'common_coupon')), share, price.minus('0.01'))
    : Big(0)
  const left = price.minus(red).minus(common)
  const isRival = ({ red_money, common_money }: Sale) =>
    (red.gt(0) && Number(red_money)) || (common.gt(0) && Number(common_money))
  // What was asked for in this attempt before can no longer be paid, nor what counts on the same vouchers or coupons.
  for (const sale of world.sales)
    if (sale.user === user && sale.state === 'open' && (sale === before || isRival(sale)))
      sale.state = 'closed'
  const id = nextId(world)
  const sale: Sale = {
    id,
    user,
    attempt: wish.attempt,
    shop_id: store.id,
    trade_no: randomNumber('71000'),
    way: left.eq(0) ? 'red' : wish.way,
    price: price.toFixed(2),
    red_money: red.toFixed(2),
    common_money: common.toFixed(2),
    real_price: left.toFixed(2),
    discount: store.discount,
    free_coupon_rate: store.free_coupon_rate,
    model: wish.model ?? 1,
    mark: [...String(wish.mark ?? '')].slice(0, 100).join(''),
    state: 'open',
    createtime: now(world),
    paytime: 0,
    rewarded: false,
  }
  world.sales.push(sale)
  if (left.eq(0)) take(world, sale)
  return sale
}

export const saleByNumber = (world: World, trade_no: string) =>
  world.sales.find(sale => sale.trade_no === trade_no)

/** The money is taken, and with it what coupons pay. Here one hears of it some seconds later. */
export function take(world: World, sale: Sale, delay = 0) {
  if (sale.state !== 'open') refuse(isSettled(sale) ? '订单已支付' : '支付已失效，请重新支付')
  const { user, shop_id, trade_no: ref, red_money, common_money } = sale
  const title = storeOf(world, shop_id).shopname
  for (const [account, amount] of [
    ['green_point', red_money],
    ['common_coupon', common_money],
  ] as const)
    if (Number(amount)) book(world, { user, account, amount: Big(amount).neg(), kind: 'order', title, ref })
  Object.assign(sale, { state: 'taken', paytime: now(world) + delay })
  hearOfSales(world)
}

/**
 * The owner hears what came in. What customers pay with vouchers, the platform owes the store. Who came without an inviter
 * is its owner's partner.
 */
function creditStore(world: World, sale: Sale) {
  const { shop_id, user: customer, red_money: amount, trade_no: ref } = sale
  const user = merchantById(world, shop_id)!.owner
  const { avatar: image } = storeOf(world, shop_id)
  tell(world, user, 'notice', '线下扫码收款成功通知', '', { money: taken(sale).toFixed(2), image })
  if (Number(amount))
    book(world, { user, account: 'takings', amount, kind: 'takings', title: '消费券货款', ref })
  if (canInvite(world, customer, user)) acceptInviter(world, customer, user, { scanned: true })
}

/** The notices of the payment services, and a moment later what each sale has earned. */
export function hearOfSales(world: World) {
  for (const sale of world.sales) {
    if (sale.state === 'taken' && sale.paytime <= now(world)) {
      sale.state = 'paid'
      creditStore(world, sale)
    }
    if (sale.state !== 'paid' || sale.rewarded || sale.paytime >= now(world)) continue
    sale.rewarded = true
    reward(world, sale)
  }
}

/** What a store has taken at its counter. It counts from when it was paid, not from when the customer began to. */
export const takings = (world: World, shop_id: number) =>
  world.sales
    .filter(sale => sale.state === 'paid' && sale.shop_id === shop_id)
    .map(sale => ({ ...sale, createtime: sale.paytime }))

/** A payment of somebody's own. */
export const saleOf = (world: World, user: number, id: number) =>
  world.sales.find(sale => sale.id === id && sale.user === user) ?? refuse('没有找到这笔支付')
