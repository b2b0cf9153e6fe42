import type { World } from '..'
import type { OutsideOrder } from '../../../src/api/offers'
import { refuse } from '../../outcome'
import { nextId, now, timeText } from '../clock'

/** What somebody has bought on another platform by way of the app. Each platform is a channel with a number. */
export interface OutsidePurchase {
  id: number
  user: number
  channel: number
  title: string
  price: string
  refunded: boolean
  createtime: number
}

/** The platform tells of a purchase. */
export function noteOrder(
  world: World,
  purchase: Pick<OutsidePurchase, 'user' | 'channel' | 'title' | 'price'>,
) {
  const order = { ...purchase, id: nextId(world), refunded: false, createtime: now(world) }
  world.outsidePurchases.push(order)
  return order
}

/** Those of some channels, the latest first. */
const ordersAt = (world: World, channels: number[]) =>
  world.outsidePurchases
    .filter(({ channel }) => channels.includes(channel))
    .sort((a, b) => b.createtime - a.createtime || b.id - a.id)

export const ordersOn = (world: World, user: number, channels: number[]) =>
  ordersAt(world, channels).filter(order => order.user === user)

/** The platform gives the money for its latest order back. */
export function refundLatest(world: World, channel: number) {
  const order = ordersAt(world, [channel]).find(({ refunded }) => !refunded)
  if (!order) refuse('这个渠道没有可以退款的订单')
  order.refunded = true
}

export const orderRow = ({ id, title, price, refunded, createtime }: OutsidePurchase): OutsideOrder => ({
  order_sn: String(8_800_000_000 + id),
  create_time: timeText(createtime),
  status_desc: refunded ? '已退款' : '已付款',
  order_title: title,
  pay_price: price,
})
