import Big from 'big.js'
import type { World } from '..'
import type { Address } from '../../../src/api/address'
import type { ShopRating } from '../../../src/api/comment'
import type { OrderGoods, OrderPay } from '../../../src/api/order'
import type { OrderType } from '../../../src/api/pay'
import { refuse } from '../../outcome'
import type { SoftwareSubject } from '../business/software'
import { day, nextId, now } from '../clock'
import { returnStock } from '../goods/goods'
import type { BillSubject } from '../bills/bills'
import { type BillKind, billKinds } from '../bills/kinds'
import type { GroupSubject } from '../groups/teams'
import type { LevelSubject } from '../levels/levels'
import type { StoredSubject } from '../counter/stored'
import { type Account, balance, book, entries } from '../money/ledger'
import { tell } from '../chat/notices'
import { mayLeave } from '../refunds/refunds'
import type { Counters } from '../statistics'
import { sumOf } from '../money/sums'

/** `gathering` is paid for, and waits for others who buy the same. */
export type State = 'unpaid' | 'gathering' | 'paid' | 'shipped' | 'received' | 'done' | 'refunded' | 'closed'

/** Which state an order may reach from which. */
const nextStates: Record<State, State[]> = {
  unpaid: ['paid', 'closed'],
  gathering: ['paid', 'refunded'],
  paid: ['gathering', 'shipped', 'received', 'done', 'refunded'],
  shipped: ['received', 'refunded'],
  received: ['done', 'refunded'],
  done: ['refunded'],
  refunded: [],
  closed: [],
}

const facts: Record<State, string> = {
  unpaid: '订单还未支付',
  gathering: '订单已支付，等待成团',
  paid: '订单已支付',
  shipped: '订单已发货',
  received: '订单已收货',
  done: '订单已完成',
  refunded: '订单已退款',
  closed: '订单已关闭',
}

/** What comes by itself after so many seconds in a state. */
const patience: Partial<Record<State, [seconds: number, next: State]>> = {
  unpaid: [1800, 'closed'],
  shipped: [10 * day, 'received'],
  received: [15 * day, 'done'],
}

/** When an order moves on by itself. */
const dueTime = ({ state, since }: Order) => since[state]! + (patience[state]?.[0] ?? Infinity)

export const timeLeft = (world: World, order: Order) => dueTime(order) - now(world)

export const daysIn = (state: State) => (patience[state]?.[0] ?? 0) / day

/** A line of the order. Over all lines, what was paid adds up to what the order cost. */
export interface Row extends Omit<OrderGoods, 'refund_id' | 'refund_status'> {
  sku_id: number
  /** The red packet that it earns. */
  dz_redpacket: string
  /** The red packets that it was paid with. */
  spent_redpacket?: string
  /** The money that has gone back for it. */
  refunded?: string
}

/** What an order is about besides its goods, by its kind. Kinds that don't stand here need a price and no more. */
interface Subjects extends Record<BillKind, BillSubject> {
  business: SoftwareSubject
  /** `coupon` is the number under which the buyer held the one that came off. */
  goods: { liveid: string; coupon?: number }
  groups: GroupSubject
  level: LevelSubject
  stored: StoredSubject
}

type Subject<Kind extends OrderType> = {
  type: Kind
  about: Kind extends keyof Subjects ? Subjects[Kind] : null
}

/** Anything that can be paid for. */
export type Order<Kind extends OrderType = OrderType> = { [K in Kind]: Facts & Subject<K> }[Kind]

interface Facts {
  id: number
  order_no: string
  /** Orders placed together share it and can be settled together. */
  token: string
  user: number
  /** What the payment service calls it. */
  title: string
  state: State
  /** When it came into each state. */
  since: Partial<Record<State, number>>
  pay: Omit<OrderPay, 'actual_payment' | 'pay_no' | 'pay_type'>
  /** The merchant's number. */
  shop_id: number
  rows: Row[]
  address: { name: string; mobile: string; address: string; address_name: string }
  remarks: string
  /** What the shop scans when the buyer picks it up. */
  verifycode: string
  parcel: { courier: string; number: string; signed: number }
  /** What the buyer thought of the shop. */
  rating?: ShopRating
  /** Its red packet has been handed out. */
  rewarded: boolean
  /** The buyer has taken it out of the list. */
  deleted: boolean
}

type Draft = { [Kind in OrderType]: Subject<Kind> }[OrderType] &
  Pick<Facts, 'user' | 'title'> &
  Partial<Omit<Facts, 'pay'>> & { pay: Partial<Facts['pay']> & { price: string } }

export function draft(world: World, { pay, since = { unpaid: now(world) }, ...facts }: Draft): Order {
  const id = nextId(world)
  return {
    id,
    order_no: `${since.unpaid}${id}`,
    token: '',
    state: 'unpaid',
    since,
    shop_id: 0,
    rows: [],
    remarks: '',
    verifycode: '',
    parcel: { courier: '', number: '', signed: 0 },
    rewarded: false,
    deleted: false,
    ...facts,
    address: facts.address ?? { name: '', mobile: '', address: '', address_name: '' },
    pay: {
      order_price: pay.price,
      freight_price: '0.00',
      discount_price: '0.00',
      redpacket_price: '0.00',
      coupons_price: '0.00',
      supplier_freight_price: '0.00',
      ...pay,
    },
  }
}

/** Puts an order of any kind on the books, where it waits to be paid. */
export function place(world: World, facts: Draft) {
  const order = draft(world, facts)
  world.orders.push(order)
  return order
}

/** An address as an order keeps it, whatever becomes of the address book. */
export const postal = ({ name, mobile, province, city, district, address, address_name }: Address) => ({
  name,
  mobile,
  address: [province, city, district, address].filter(Boolean).join('/'),
  address_name,
})

/** What was to pay for it, in whatever way. The discount of a group buy is what vouchers and red packets have paid. */
export const orderSum = ({ type, pay }: Order) =>
  Big(pay.order_price)
    .plus(pay.freight_price)
    .minus(type === 'groups' ? 0 : pay.discount_price)

/** An order of this person, of this kind if one is named. Others' orders don't exist for them. */
export const orderOf = (world: World, user: number, id: number | string, type?: OrderType) =>
  world.orders.find(
    order => order.id === Number(id) && order.user === user && (!type || order.type === type),
  ) ?? refuse('订单不存在')

/** Refuses what the order's state doesn't allow. */
export function mayMove({ state }: Order, next: State) {
  if (!nextStates[state].includes(next)) refuse(facts[state])
}

export function move(world: World, order: Order, next: State, at = now(world)) {
  mayMove(order, next)
  if (next === 'closed' || next === 'refunded') undo(world, order)
  order.state = next
  order.since[next] = at
}

/** What an order has brought to an account (above zero) or taken from it, as it stands. */
export const standing = (world: World, { user, order_no }: Order, account: Account) =>
  sumOf(entries(world, user, account).filter(entry => entry.ref === order_no))

/** What can pay for an order, or a part of it, besides money. */
const spendable: Account[] = [
  ...(['dz_redpacket', 'green_point', 'free_coupon'] as const),
  ...Object.values(billKinds).map(({ card }) => card),
]

/**
 * Goods that weren't sent go back, and so do vouchers, coupons and red packets: what still stands, so never twice, and
 * what hasn't been spent.
 */
function undo(world: World, order: Order) {
  const { user, order_no: ref, rows, since } = order
  const left = rows.filter(({ refunded }) => refunded === undefined)
  // Each line has gone back by itself.
  if (rows.length && !left.length) return
  for (const account of spendable) {
    const moved = standing(world, order, account)
    const there = Big(balance(world, user, account))
    const amount = (moved.gt(there) ? there : moved).neg()
    if (!amount.eq(0)) book(world, { user, account, amount, kind: 'order', title: '订单取消或退款', ref })
  }
  if (!since.shipped) returnStock(world, left)
}

/** Has it left the shop? */
export const wasSent = ({ since }: Order) => Boolean(since.shipped ?? since.received)

/** When goods have been kept for so long that what they bring is certain. Nobody confirms them after a refund. */
export const keptAt = (order: Order) =>
  (order.since.received ?? (wasSent(order) ? order.since.refunded : undefined) ?? Infinity) + 7 * day

/** What happens to orders by themselves: unpaid ones close, goods count as received, red packets arrive. */
export function keepOrders(world: World) {
  for (const order of world.orders) {
    while (timeLeft(world, order) <= 0) move(world, order, patience[order.state]![1], dueTime(order))
    if (!order.rewarded && keptAt(order) <= now(world)) reward(world, order)
  }
}

/** Has gone back as a whole. When its lines did one by one, a part of the money may have stayed. */
export const isGone = (order: Order) =>
  order.state === 'refunded' &&
  !(wasSent(order) && order.rows.every(({ refunded }) => refunded !== undefined))

/** Vouchers and free coupons earn nothing. Where money has gone back, so has that much of the red packet. */
export function earned(order: Order) {
  const { rows, pay } = order
  return isGone(order) || Big(pay.redpacket_price).plus(pay.coupons_price).gt(0)
    ? '0.00'
    : sumOf(rows, ({ dz_redpacket }) => dz_redpacket).toFixed(2)
}

function reward(world: World, order: Order) {
  order.rewarded = true
  const amount = earned(order)
  if (!Number(amount)) return
  const { user, order_no: ref } = order
  book(world, { user, account: 'dz_redpacket', amount, kind: 'redpacket', title: '购物返红包', ref })
}

export const parcelFor = ({ order_no }: Order) => ({
  courier: '顺丰速运',
  number: `SF${order_no.slice(-12)}`,
  signed: 0,
})

export const ship = (world: World, order: Order) => {
  if (order.verifycode) refuse('自提订单不用发货')
  mayLeave(world, order)
  move(world, order, 'shipped')
  order.parcel = parcelFor(order)
  tell(world, order.user, 'order', '商品已发货', `您购买的“${order.title}”已发货，请留意物流信息。`, {
    order: order.id,
  })
}

/** The parcel is in the buyer's hands; that all is well, only the buyer says. */
export const deliver = (world: World, order: Order) => {
  if (order.state !== 'shipped') refuse(facts[order.state])
  order.parcel.signed = now(world)
  tell(world, order.user, 'order', '商品已签收', `您购买的“${order.title}”已签收，请确认收货。`, {
    order: order.id,
  })
}

/** Closed orders are no longer counted. */
export const countOrders: Counters = (world, user) => {
  const own = world.orders.filter(order => order.user === user && order.type === 'goods')
  const count = (...states: State[]) => own.filter(({ state }) => states.includes(state)).length
  return {
    order: {
      pay: count('unpaid'),
      delive: count('paid'),
      receiving: count('shipped'),
      evaluate: count('received'),
      whole: own.length - count('closed'),
    },
  }
}
