/*
 * Turns orders of the world into the shapes that the app reads, and carries out what a buyer may
 * do with them. Single orders are fetched through orderOf with the caller's id, then handed to
 * record for showing, or to confirm, editAddress or move for a change. The list goes through
 * ownOrders, which skips deleted orders and filters by the same state numbers that record shows.
 * Checks come before changes throughout, since refuse does not return.
 */
import type { Order as OrderRecord, OrderApi, OrderGoods, OrderState } from '../../src/api/order'
import type { OrderType } from '../../src/api/pay'
import { freeShop } from '../../src/api/shop'
import { refuse } from '../outcome'
import { type Answers, pagedAs } from '../question'
import type { World } from '../world'
import { shippingAddress } from '../world/people/addresses'
import { surchargeFor } from '../world/orders/bill'
import { preview, submit } from '../world/orders/checkout'
import { timeText } from '../world/clock'
import { exchanges } from '../world/site/news'
import {
  daysIn,
  move,
  type Order,
  orderOf,
  postal,
  type Row,
  type State,
  timeLeft,
} from '../world/orders/orders'
import { tracksOf } from '../world/orders/parcels'
import { paymentOf, payTypes } from '../world/orders/payments'
import { shopById } from '../world/merchants/shops'
import { refundFor, refundStatus } from '../world/refunds/refunds'
import { statistics } from '../world/statistics'
import { payable } from './pay'

/**
 * Two states share the number 2, so a list filtered by 2 holds both gathering and paid orders. The
 * Record type forces a number for every State that gets added.
 */
const numbers: Record<State, OrderState> = {
  unpaid: 1,
  gathering: 2,
  paid: 2,
  shipped: 3,
  received: 4,
  refunded: 5,
  done: 6,
  closed: 7,
}

/** No way to pay at all. */
const unpaid = -1

/** A line of an order as the app gets it, with the case that there is about it. */
export function lineRecord(world: World, order: Order, row: Row): OrderGoods {
  // These four are taken out so that the spread below doesn't pass them on. Any field added to Row
  // reaches the app unless it is named here too.
  const { sku_id, dz_redpacket, spent_redpacket, refunded, ...told } = row
  const refund = refundFor(world, row.id)
  // Until the order has a payment, the line shows "0.00" as paid, whatever the row says. A
  // refunded order gives status 3 even for a line without a refund of its own; otherwise the
  // refund's own status counts, or 0 without one.
  return {
    ...told,
    actual_payment: paymentOf(world, order.id) ? row.actual_payment : '0.00',
    refund_id: refund?.id ?? 0,
    refund_status: order.state === 'refunded' ? 3 : refund ? refundStatus(refund) : 0,
  }
}

/** The order as the app gets it. */
export function record(world: World, order: Order): OrderRecord {
  const { id, order_no, state, since, shop_id, rows, pay, address, verifycode } = order
  const payment = paymentOf(world, id)
  // Shown when there are no tracks. Only a refunded order has a time to tell here.
  const unsent =
    state === 'refunded'
      ? { status: '已取消', context: '订单已退款，商品不再寄出', time: timeText(since.refunded) }
      : { status: '等待揽收', context: '包裹正在等待揽收', time: '' }
  // The default applies only when tracksOf gives an empty list. The first track is taken as the
  // latest, so this relies on their order.
  const [latest = unsent] = tracksOf(world, order)
  // Moments that haven't come yet go out as 0. A paid order whose price is "0.00" gets the pay
  // type of 'red' instead of the payment's way, since Number("0.00") is 0; without a payment the
  // type is -1. Only an unpaid order has time left to count down, and is_verify needs both a
  // pickup code and a receipt.
  return {
    id,
    order_no,
    state: numbers[state],
    shop_id,
    shop: { shopname: shopById(world, shop_id)!.shopname },
    goods: rows.map(row => lineRecord(world, order, row)),
    pay: {
      ...pay,
      actual_payment: payment ? pay.price : '0.00',
      pay_no: payment?.pay_no ?? '',
      pay_type: payment ? payTypes[Number(pay.price) ? payment.way : 'red'] : unpaid,
    },
    address,
    logistics: latest,
    freight_type: 0,
    createtime_text: timeText(since.unpaid),
    paymenttime: since.paid ?? 0,
    paymenttime_text: timeText(since.paid),
    delivertime: since.shipped ?? 0,
    delivertime_text: timeText(since.shipped),
    taketime: since.received ?? 0,
    taketime_text: timeText(since.received),
    dealtime_text: timeText(since.done),
    canceltime: state === 'unpaid' ? timeLeft(world, order) : 0,
    config: { receiving: daysIn('shipped'), comment: daysIn('received') },
    verifycode,
    is_verify: verifycode && since.received ? 1 : 0,
    verify_time: verifycode ? (since.received ?? 0) : 0,
  }
}

/** Somebody's orders of a kind, the latest first: those in this state, by its number, or all for 0. */
export const ownOrders = (
  world: World,
  user: number,
  type: OrderType,
  state: string,
  numbers: Record<State, OrderState>,
) =>
  world.orders
    .filter(
      order =>
        order.user === user &&
        order.type === type &&
        !order.deleted &&
        (!Number(state) || numbers[order.state] === Number(state)),
    )
    .sort((a, b) => b.since.unpaid! - a.since.unpaid! || b.id - a.id)

export function confirm(world: World, order: Order) {
  // These two states get a message of their own; all others are left to move.
  if (order.state === 'paid' || order.state === 'gathering') refuse('卖家还未发货')
  move(world, order, 'received')
}

/** Sends an order elsewhere: until the shop has sent it, and as long as that costs the same. */
export function editAddress(world: World, order: Order, address_id: number) {
  const address = shippingAddress(world, order.user, address_id) ?? refuse('地址不存在')
  if (order.verifycode) refuse('自提订单无需收货地址')
  if (!['unpaid', 'gathering', 'paid'].includes(order.state)) refuse('订单已不能修改地址')
  // Both sides are compared as numbers, so a stored "10.00" equals a surcharge of 10. Orders of
  // other shops skip this check.
  if (
    order.shop_id === freeShop &&
    Number(order.pay.supplier_freight_price) !== surchargeFor(address.province)
  )
    refuse('寄往新地址的费用不同，请取消后重新下单')
  // Assigned last, so that a refusal above leaves the old address in place.
  order.address = postal(address)
}

export const orderAnswers: Answers<OrderApi> = {
  'POST /corvex/order/getOrderGoodsList': ({ world, send, me }) => preview(world, me().id, send),

  'POST /corvex/order/addOrder': ({ world, send, me }) => {
    // The default is evaluated only when order is undefined, so refuse doesn't run for a request
    // that has one.
    const { order = refuse('请选择商品'), token, ...how } = send
    // address_id stands after the spread, so the one inside order wins over one sent beside it.
    // One submission can yield several orders, which is why a list goes back.
    const orders = submit(world, me().id, token, order.lists, { ...how, address_id: order.address_id })
    return { token, list: orders.map(order => payable(world, order)) }
  },

  'GET /corvex/order/getOrderList': ({ world, send, me }) =>
    pagedAs(ownOrders(world, me().id, 'goods', send.state, numbers), send.page, order =>
      record(world, order),
    ),

  'GET /corvex/order/getOrderInfo': ({ world, send, me }) =>
    record(world, orderOf(world, me().id, send.id, 'goods')),

  'POST /corvex/order/getOrderShowList': ({ world }) => ({ data: exchanges(world) }),

  'GET /index/getMyorderNum': ({ world, me }) => {
    const { pay, delive, receiving, customer } = statistics(world, me().id).order
    return {
      pendingPaymentNum: pay,
      waitingForShipmentNum: delive,
      waitingForReceivedNum: receiving,
      afterSalesNum: customer,
    }
  },

  'POST /corvex/order/cancelOrder': ({ world, send, me }) =>
    move(world, orderOf(world, me().id, send.id, 'goods'), 'closed'),

  'POST /corvex/order/delOrder': ({ world, send, me }) => {
    const order = orderOf(world, me().id, send.id, 'goods')
    if (order.state !== 'closed') refuse('只能删除已关闭的订单')
    // The order stays in world.orders and is only marked; ownOrders leaves it out from then on.
    order.deleted = true
  },

  'POST /corvex/order/confirmOrder': ({ world, send, me }) =>
    confirm(world, orderOf(world, me().id, send.id, 'goods')),

  'POST /corvex/order/editOrderAddress': ({ world, send, me }) =>
    editAddress(world, orderOf(world, me().id, send.id, 'goods'), send.address_id),
}
