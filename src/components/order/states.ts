import type { Order, OrderGoods, OrderPay, OrderState } from '@/api/order'
import { freeShop } from '@/api/shop'
import { untilText } from '@/corvex/times'
import { bcadd, bcmul } from '@/corvex/sums'
import { isConfirming } from '@/platform/charge'
import { now } from '@/platform/clock'
import { kindOf, type OrderKind } from './kind'

/** How the list and the order's page name a state. */
const states: Record<number, [list: string, details: string, icon: string]> = {
  0: ['支付确认中', '支付确认中', 'i-fluent-emoji-flat-hourglass-not-done'],
  1: ['等待支付', '等待您付款', 'i-fluent-emoji-flat-hourglass-not-done'],
  2: ['等待卖家发货', '付款成功', 'i-fluent-emoji-flat-package'],
  3: ['卖家已发货', '待收货', 'i-fluent-emoji-flat-delivery-truck'],
  4: ['交易成功', '待评论', 'i-fluent-emoji-flat-star'],
  5: ['交易成功', '退款订单', 'i-own-purse'],
  6: ['已完成', '订单已完成', 'i-fluent-emoji-flat-party-popper'],
  7: ['订单已关闭', '交易关闭', 'i-fluent-emoji-flat-wastebasket'],
}

const groupStates: typeof states = {
  ...states,
  2: ['等待卖家发货', '待发货', 'i-fluent-emoji-flat-package'],
  8: ['等待分享成团', '拼团中', 'i-fluent-emoji-flat-busts-in-silhouette'],
}

/** The server counts group buys otherwise: 2 waits for the team, and 3 to 5 are the mall's 2 to 4. */
const mallStates: Record<number, OrderState> = { 2: 8, 3: 2, 4: 3, 5: 4 }

export const asMall = (order: Order): Order => ({
  ...order,
  state: mallStates[order.state] ?? order.state,
  goods: order.goods.map(line => ({ ...line, price: line.group_price ?? line.price })),
})

/** What was bought in the free mall counts in free coupons. Group buys always cost money. */
export const isFree = (order: Pick<Order, 'shop_id' | 'goods'>) =>
  order.shop_id === freeShop && kindOf(order) === 'goods'

/** What free coupons pay for whole. Where money is to be paid, that is what an order comes to. */
export const isExchanged = (order: Pick<Order, 'shop_id' | 'goods' | 'pay'>) =>
  isFree(order) && !Number(order.pay.price)

/** Paid for, and handed over at the shop for its code. Before and after that it is an order like any other. */
export const isPickedUp = ({ verifycode, state }: Pick<Order, 'verifycode' | 'state'>) =>
  Boolean(verifycode) && ![0, 1, 5, 7].includes(state)

export const stateOf = (state: number, kind: OrderKind = 'goods') => {
  const [list = '', details = '', icon = ''] = (kind === 'groups' ? groupStates : states)[state] ?? []
  return { list, details, icon, colour: { 1: '#f40', 7: '#777' }[state] ?? '#333' }
}

/** What was paid for here isn't offered to be paid again, whether or not the server knows of it by now. */
export const asPaid = (order: Order): Order =>
  order.state === 1 && isConfirming(order.order_no) ? { ...order, state: 0 } : order

export const refundTexts = ['退款', '退款中', '待退货', '退款完成', '退款关闭', '退款被拒']

/** Free coupons pay in the free mall where vouchers pay elsewhere. */
export const payTypeOf = ({ shop_id, pay }: { shop_id: number; pay: Pick<OrderPay, 'pay_type'> }) =>
  ['余额支付', '微信支付', '支付宝支付', shop_id === freeShop ? '免费券支付' : '红包支付'][pay.pay_type] ?? ''

/** What is said under the state: how long it lasts, or since when. */
export function stateTime(order: Order, time = Math.floor(now() / 1000)) {
  const { state, canceltime, createtime, delivertime, taketime, config, dealtime_text, is_new_team } = order
  const texts: Record<number, () => string> = {
    0: () => '正在等待支付结果，请勿重复支付',
    1: () =>
      createtime && config.cancel
        ? untilText(createtime + 86_400 * config.cancel, '自动关闭订单', time)
        : `还剩${Math.floor(canceltime / 60)}分自动关闭订单`,
    2: () => '等待卖家发货',
    3: () => untilText(delivertime + 86_400 * config.receiving, '自动确认收货', time),
    4: () => untilText(taketime + 86_400 * config.comment, '自动评论', time),
    6: () => dealtime_text,
    7: () => '订单已取消',
    8: () => (is_new_team ? '您想参加的团已满员，已为您开新团，快邀请好友' : '等待分享成团'),
  }
  return texts[state]?.() ?? ''
}

/** What an order of the free mall costs, in free coupons. */
export const couponPrice = ({ pay }: Pick<Order, 'pay'>) => bcadd(pay.order_price, pay.coupons_price)

/** What one line of it costs. A surcharge for the address belongs to the only line, or to none. */
export const lineCoupons = ({ goods }: Pick<Order, 'goods'>, line: OrderGoods, whole: string) =>
  goods.length > 1 ? bcmul(line.price, line.number) : whole
