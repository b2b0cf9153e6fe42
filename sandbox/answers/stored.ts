/*
 * Lets a customer put money on account with a store: see the offers, place an order, pay for it
 * and read the result. The recharge is an order of type 'stored', and paying makes a payment that
 * refers to it. The result can be found from either side, by the payment's number or by the
 * order's, and both ways end in the same function.
 */
import type { RechargeInfo, StoredApi } from '../../src/api/stored'
import { refuse } from '../outcome'
import type { Answers } from '../question'
import type { World } from '../world'
import { timeText } from '../world/clock'
import { earnerFor } from '../world/counter/rewards'
import { storeOf } from '../world/counter/sales'
import { bonuses, offersOf, orderStored, shopOf } from '../world/counter/stored'
import { type Order, orderOf } from '../world/orders/orders'
import { askPayment } from '../world/orders/payments'
import { personByInviteCode } from '../world/people/people'
import { orderInfo } from './pay'

/**
 * Builds the receipt. A missing order and one of another type get the same refusal, and past that
 * check the compiler knows that the order is a stored one.
 */
const result = (world: World, order?: Order): RechargeInfo => {
  if (order?.type !== 'stored') return refuse('没有找到这笔充值')
  const { since, order_no: ordersn, pay } = order
  const { dz_redpacket, free_coupon, green_point } = bonuses(order)
  // An order not yet paid has no since.paid, so refuse throws while the object is being built and
  // no half-filled receipt goes out.
  return {
    shopname: shopOf(world, order).shopname,
    createtime: timeText(since.unpaid),
    paytime: timeText(since.paid ?? refuse('支付确认中')),
    ordersn,
    money: pay.price,
    redpacketMoney: dz_redpacket,
    freeMoney: free_coupon,
    buyMoney: green_point,
  }
}

export const storedAnswers: Answers<StoredApi> = {
  'POST /shop_recharge/goods': ({ world, send }) => offersOf(storeOf(world, send.shop_id)),

  'POST /shop_recharge/recharge': ({ world, send, me }) => {
    const { id: user } = me()
    // An id typed in by the customer has to belong to somebody. A wrong one is refused instead of
    // quietly falling back to earnerFor, and before any order is made.
    const earner = send.uid
      ? (personByInviteCode(world, send.uid)?.id ?? refuse('DovenaID不存在，请核对后重新输入'))
      : earnerFor(world, user)
    const store = storeOf(world, send.shop_id)
    const { id, order_no: ordersn } = orderStored(world, user, store, send.goods_id, earner)
    return { id, ordersn }
  },

  'POST /shop_recharge/pay': question => {
    const { world, send, me } = question
    const order = orderOf(world, me().id, send.order_id, 'stored')
    // Only A_JSAPI means Alipay; any other trade type, or none, is paid by WeChat.
    const payment = askPayment(world, [order], send.trade_type === 'A_JSAPI' ? 'alipay' : 'wechat')
    return { pay_info: orderInfo(question, payment, [order]) }
  },

  'GET /shop_recharge/wxPayResult': ({ world, send }) => {
    // With no such payment, payment?.orders.includes gives undefined for each order, so none is
    // found and result refuses.
    const payment = world.payments.find(({ pay_no }) => pay_no === send.out_trade_no)
    return result(
      world,
      world.orders.find(({ id }) => payment?.orders.includes(id)),
    )
  },

  'GET /shop_recharge/payResult': ({ world, send, me }) =>
    result(
      world,
      world.orders.find(({ order_no, user }) => order_no === send.ordersn && user === me().id),
    ),
}
