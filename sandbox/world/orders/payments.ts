import Big from 'big.js'
import type { World } from '..'
import type { OrderType } from '../../../src/api/pay'
import { freeShop } from '../../../src/api/shop'
import { chosenFrom, refuse } from '../../outcome'
import { day, now } from '../clock'
import { grantBenefits } from '../benefits'
import { tell } from '../chat/notices'
import { returnStock } from '../goods/goods'
import { type Account, balance, book } from '../money/ledger'
import { randomNumber } from '../random'
import { earned, mayMove, move, type Order, orderOf, type Row, standing } from './orders'
import { sumOf } from '../money/sums'

export type Way = 'wechat' | 'alipay' | 'red' | 'points'

/** How an order's record names them. */
export const payTypes: Record<Way, number> = { points: 0, wechat: 1, alipay: 2, red: 3 }

/** Money that came in for one or several orders, or that went back (an amount below zero). */
export interface Payment {
  pay_no: string
  user: number
  /** The ids of the orders. */
  orders: number[]
  way: Way
  amount: string
  /** Asked for, taken by the payment service, received, or no longer to be received. */
  state: 'open' | 'taken' | 'paid' | 'closed'
  time: number
}

/** Refuses what has been paid for already or is closed. */
export const mayPay = (order: Order) => mayMove(order, 'closed')

export const receipt = (world: World, orders: Order[], way: Way, amount: string): Payment => ({
  pay_no: randomNumber('42000'),
  user: orders[0]!.user,
  orders: orders.map(({ id }) => id),
  way,
  amount,
  state: 'paid',
  time: now(world),
})

/** The payment that an order was settled with. */
export const paymentOf = (world: World, id: number) =>
  world.payments.find(({ orders, state }) => state === 'paid' && orders.includes(id))

/** The orders with these numbers, joined by ",". */
export function ordersByNumber(world: World, user: number, numbers: string, type: OrderType) {
  if (typeof numbers !== 'string') return refuse('订单不存在')
  const wanted = [...new Set(numbers.split(','))]
  const found = world.orders.filter(
    order => order.user === user && order.type === type && wanted.includes(order.order_no),
  )
  return found.length === wanted.length ? found : refuse('订单不存在')
}

/** The payment service that somebody has chosen. Ask it before anything is placed. */
export const serviceNamed = (name: unknown) =>
  chosenFrom({ wechat: 'wechat', alipay: 'alipay' } as const, name, '请选择支付方式')

/** Asks a payment service for the money. What was asked for the same orders before can no longer be paid. */
export function askPayment(world: World, orders: Order[], way: 'wechat' | 'alipay') {
  orders.forEach(mayPay)
  const amount = sumOf(orders, ({ pay }) => pay.price)
  if (!amount.gt(0)) refuse('订单无需支付')
  for (const payment of world.payments)
    if (payment.state === 'open' && orders.some(({ id }) => payment.orders.includes(id)))
      payment.state = 'closed'
  const payment: Payment = { ...receipt(world, orders, way, amount.toFixed(2)), state: 'open' }
  world.payments.push(payment)
  return payment
}

/**
 * The payment service takes the money, but not for an order that no longer waits for it. Here one hears of it some
 * seconds later.
 */
export function receive(world: World, pay_no: string, delay = 0) {
  const payment = world.payments.find(payment => payment.pay_no === pay_no) ?? refuse('支付单不存在')
  const orders = payment.orders.map(id => orderOf(world, payment.user, id))
  orders.forEach(mayPay)
  if (payment.state !== 'open') refuse('支付已失效，请重新支付')
  Object.assign(payment, { state: 'taken', time: now(world) + delay })
  hearOfPayments(world)
}

/** The notices of the payment services. Money for an order that was closed or paid for meanwhile goes back. */
export function hearOfPayments(world: World) {
  for (const payment of world.payments) {
    if (payment.state !== 'taken' || payment.time > now(world)) continue
    const orders = payment.orders.map(id => orderOf(world, payment.user, id))
    const wanted = orders.every(({ state }) => state === 'unpaid')
    payment.state = wanted ? 'paid' : 'closed'
    if (wanted) orders.forEach(order => finish(world, order))
    else {
      const titles = orders.map(({ title }) => `“${title}”`).join('、')
      const content = `${titles}的订单已关闭或已支付，￥${payment.amount}已原路退回。`
      tell(world, payment.user, 'notice', '款项已退回', content)
    }
  }
}

function finish(world: World, order: Order) {
  move(world, order, 'paid')
  // Nobody has to send what isn't goods, such as a membership.
  if (!order.rows.length) move(world, order, 'done')
  grantBenefits(world, order)
}

/** Orders that vouchers and coupons have covered need no money, only to be settled. */
export function settleCovered(world: World, { token, user }: Order) {
  const covered = world.orders.filter(
    order =>
      order.token === token && order.user === user && order.state === 'unpaid' && !Number(order.pay.price),
  )
  if (!covered.length) refuse('订单还需支付，或已经支付')
  world.payments.push(receipt(world, covered, 'red', '0.00'))
  covered.forEach(order => finish(world, order))
}

/** A point is worth a yuan. */
export function payWithPoints(world: World, order: Order) {
  mayPay(order)
  const { price } = order.pay
  const { user, title, order_no: ref } = order
  book(world, { user, account: 'score', amount: Big(price).neg(), kind: 'order', title, ref })
  world.payments.push(receipt(world, [order], 'points', '0.00'))
  finish(world, order)
}

/** A part of what was paid goes back the way it came. */
export function payBack(world: World, order: Order, amount: Big) {
  if (!amount.gt(0)) return
  const { way } = paymentOf(world, order.id)!
  world.payments.push(receipt(world, [order], way, amount.neg().toFixed(2)))
  const { user, order_no: ref } = order
  if (way === 'points')
    book(world, { user, account: 'money', amount, kind: 'refund', title: '订单退款', ref })
}

/** What an order has earned is a red packet, which becomes vouchers. */
const earnings = ['dz_redpacket', 'green_point'] as const

/** What was paid goes back the way it came, less what has been spent of the red packet for it and of its vouchers. */
export function refund(world: World, order: Order, at = now(world)) {
  move(world, order, 'refunded', at)
  const gone = sumOf(order.rows, ({ refunded = 0 }) => refunded)
  const spent = sumOf(earnings, account => standing(world, order, account))
  payBack(world, order, Big(order.pay.price).minus(gone).minus(spent))
}

/** How long the free mall has to send something, or its buyer to fetch it. */
const unsentFor = 15 * day

/** Nobody can ask for a refund in the free mall, so what never leaves it comes back by itself. */
export function returnUnsent(world: World) {
  for (const order of world.orders) {
    if (order.shop_id !== freeShop || order.state !== 'paid') continue
    const due = order.since.paid! + unsentFor
    if (due > now(world)) continue
    refund(world, order, due)
    const words = `您兑换的“${order.title}”没有按时发出或取走，已为您取消，所付的免费券和款项已原路退回。`
    tell(world, order.user, 'order', '订单已退款', words, { order: order.id })
  }
}

/**
 * Gives one line of an order back, once: so much money, the vouchers and red packets that paid for it, and as much of
 * the red packet that it earned as the money was of its price. When all lines have gone back, the order has. Gives what
 * of the money is kept for earnings that were spent.
 */
export function refundRow(world: World, order: Order, row: Row, price: string) {
  if (row.refunded !== undefined || order.state === 'refunded') refuse('该商品已退款')
  const paid = Big(row.actual_payment)
  const share = paid.gt(price) ? Big(price).div(paid) : Big(1)
  const lost = share.times(row.dz_redpacket).round(2)
  if (Number(row.redpacket_price)) giveBack(world, order, 'green_point', Big(row.redpacket_price))
  if (row.spent_redpacket) giveBack(world, order, 'dz_redpacket', Big(row.spent_redpacket))
  const spent = order.rewarded && Number(earned(order)) ? takeEarnings(world, order, lost) : Big(0)
  payBack(world, order, Big(price).minus(spent))
  row.dz_redpacket = Big(row.dz_redpacket).minus(lost).toFixed(2)
  row.refunded = price
  if (!order.since.shipped) returnStock(world, [row])
  if (order.rows.every(({ refunded }) => refunded !== undefined)) move(world, order, 'refunded')
  return spent
}

const giveBack = (world: World, { user, order_no: ref }: Order, account: Account, amount: Big) =>
  book(world, { user, account, amount, kind: 'order', title: '商品退款', ref })

/** Takes back so much of what the order has earned. What of it has been spent is bought back first, and costs so much. */
function takeEarnings(world: World, order: Order, amount: Big) {
  const { user } = order
  let due = amount
  let spent = Big(0)
  for (const account of earnings) {
    const stands = standing(world, order, account)
    const part = stands.lt(due) ? stands : due
    if (part.lte(0)) continue
    const missing = part.minus(balance(world, user, account))
    if (missing.gt(0)) {
      book(world, { user, account, amount: missing, kind: 'order', title: '退款抵还' })
      spent = spent.plus(missing)
    }
    giveBack(world, order, account, part.neg())
    due = due.minus(part)
  }
  return spent
}
