/*
 * Moves orders along where the buyer can't: payment, shipping, delivery, pick-up, expiry and
 * refund. Most deeds go through orderDeed, whose fits picks a default order in the right state; a
 * paid order with a verifycode waits for pick-up, and one without is to be shipped.
 */
import { refuse } from '../outcome'
import { switchesOf } from '../switches'
import type { World } from '../world'
import { saleByNumber, take } from '../world/counter/sales'
import { deliver, move, type Order, ship } from '../world/orders/orders'
import { handOver } from '../world/orders/pickups'
import { receive, refund } from '../world/orders/payments'
import { deed } from './deed'

/** Does something with the order of this number, or with the newest that fits. */
const orderDeed = (
  title: string,
  fits: (order: Order) => boolean,
  act: (world: World, order: Order) => void,
) =>
  deed(title, { order: null as number | null }, (world, { order: id }) => {
    // Given a number, fits is skipped and the order is taken in whatever state it is, so act has
    // to cope with that.
    const order =
      world.orders.findLast(order => (id ? order.id === id : fits(order))) ?? refuse('没有这样的订单')
    act(world, order)
    return { order: order.id }
  })

export const ordersDeeds = {
  pay: deed('替用户付款（支付单号）', { pay_no: '' }, (world, { pay_no }) => {
    // One field serves two kinds of payment number: a counter sale is looked for first, and a
    // number that matches none is passed on as an order's payment.
    const sale = saleByNumber(world, pay_no)
    const delay = switchesOf(world).noticeDelay
    if (sale) take(world, sale, delay)
    else receive(world, pay_no, delay)
    return { code: 1 }
  }),
  delayNotices: deed('支付通知晚到（秒）', { seconds: 60 }, (world, { seconds }) => {
    // Applies to payments made from now on, as pay reads the switch when it is called.
    switchesOf(world).noticeDelay = seconds
  }),
  askPayer: deed(
    '微信和支付宝中付款前，先要求授权付款账号（on：是否要求）',
    { on: true },
    (world, { on }) => {
      switchesOf(world).asksPayer = on
    },
  ),
  ship: orderDeed('发货', ({ state, verifycode }) => state === 'paid' && !verifycode, ship),
  deliver: orderDeed('快递签收', ({ state }) => state === 'shipped', deliver),
  verify: orderDeed(
    '核销自提订单',
    ({ state, verifycode }) => state === 'paid' && verifycode !== '',
    (world, { verifycode }) => handOver(world, verifycode),
  ),
  expire: orderDeed(
    '未支付订单过期',
    ({ state }) => state === 'unpaid',
    (world, order) => move(world, order, 'closed'),
  ),
  refund: orderDeed('退款', ({ state }) => state === 'paid' || state === 'shipped', refund),
}
