/*
 * Takes orders from a request for payment to a confirmed one. A buyer gets the price and token of
 * an order, then either a payment is asked from a service and its details returned as text, or the
 * order is settled as covered, or points are spent. checkOrder is asked afterwards and relies on
 * paymentOf to tell whether the payment has arrived.
 */
import { randomBytes } from 'node:crypto'
import { type OrderType, type PayableOrder, type PayApi, unknownPayer } from '../../src/api/pay'
import { granted, Outcome, refuse } from '../outcome'
import type { Answers, Question } from '../question'
import { switchesOf } from '../switches'
import type { World } from '../world'
import { now } from '../world/clock'
import { mayRise } from '../world/levels/levels'
import { balance } from '../world/money/ledger'
import { earned, type Order, orderOf } from '../world/orders/orders'
import {
  askPayment,
  mayPay,
  ordersByNumber,
  type Payment,
  paymentOf,
  payWithPoints,
  serviceNamed,
  settleCovered,
} from '../world/orders/payments'
import { sumOf } from '../world/money/sums'

/**
 * The payment number is empty as long as the order has no payment. Checkout uses this same shape
 * for new orders.
 */
export const payable = (world: World, { id, order_no, pay, type }: Order): PayableOrder => ({
  order_id: id,
  order_no,
  pay_no: paymentOf(world, id)?.pay_no ?? '',
  price: pay.price,
  type,
})

/** Goods go by two names. */
const typeOf = (name: OrderType | 'order') => (name === 'order' ? 'goods' : name)

/** What a payment service is handed; `standIn` is for browsers without one. */
export function orderInfo(
  { world, browser, me }: Pick<Question, 'world' | 'browser' | 'me'>,
  { way, pay_no, amount }: Pick<Payment, 'way' | 'pay_no' | 'amount'>,
  about: { title: string }[],
) {
  // Applies only with the switch on and a browser given. The unknownPayer code lets the app tell
  // this refusal from others.
  if (switchesOf(world).asksPayer && browser && !me().thirds[browser]?.openid)
    refuse('请先授权您的付款账号', unknownPayer)
  // The result is JSON text, not an object. For 'wechat' the payment number sits inside package,
  // for other ways in tradeNO; standIn goes along in both cases, with the titles of all orders
  // joined.
  return JSON.stringify({
    ...(way === 'wechat'
      ? {
          appId: 'sandbox',
          timeStamp: String(now(world)),
          nonceStr: randomBytes(8).toString('hex'),
          package: `prepay_id=${pay_no}`,
          signType: 'MD5',
          paySign: randomBytes(16).toString('hex'),
        }
      : { tradeNO: pay_no }),
    standIn: { pay_no, amount, title: about.map(({ title }) => title).join('、'), url: '/sandbox/pay' },
  })
}

export const payAnswers: Answers<PayApi> = {
  'POST /corvex/pay/getBalance': ({ world, me }) => balance(world, me().id, 'money'),

  'POST /corvex/pay/getPay': ({ world, send, me }) => {
    const order = orderOf(world, me().id, send.order_id, typeOf(send.order_type))
    mayPay(order)
    // The token handed out here is the one that /corvex/pay/payment compares before it settles the
    // order.
    return { ...payable(world, order), order_type: order.type, token: order.token }
  },

  'POST /pay/payment': question => {
    const { world, send, me } = question
    const orders = ordersByNumber(world, me().id, send.order_sn, typeOf(send.order_type))
    return orderInfo(question, askPayment(world, orders, serviceNamed(send.type)), orders)
  },

  'POST /corvex/pay/payment': ({ world, send, me }) => {
    const order = orderOf(world, me().id, send.order_id, typeOf(send.order_type))
    if (order.token !== send.token) refuse('支付信息已失效')
    settleCovered(world, order)
  },

  'POST /pay/pointsPay': ({ world, send, me }) => {
    const [order] = ordersByNumber(world, me().id, send.order_sn, 'level')
    // Points don't come back as points.
    if (order?.type === 'level') mayRise(me(), order.about.level)
    payWithPoints(world, order!)
    return granted(null, '购买成功')
  },

  'POST /callback/checkOrder': ({ world, send, me }) => {
    const orders = ordersByNumber(world, me().id, send.order_sn, typeOf(send.order_type))
    // One order without a payment is enough to refuse, so profit is told only once all are paid.
    if (!orders.every(({ id }) => paymentOf(world, id))) refuse('订单支付确认中')
    const grossProfit = sumOf(orders, earned).toFixed(2)
    // The flag is 1 when nothing was earned: "0.00" gives 1 and "3.20" gives 0. Number is needed
    // because "0.00" as text would count as true.
    return new Outcome(1, '', { grossProfit }, 200, { free_commission: Number(grossProfit) ? 0 : 1 })
  },
}
