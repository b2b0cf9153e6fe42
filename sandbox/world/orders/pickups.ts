import type { World } from '..'
import { refuse } from '../../outcome'
import type { Merchant } from '../merchants/merchants'
import { isOpen } from '../refunds/refunds'
import { move } from './orders'

/**
 * The shop has scanned the buyer's code and hands the goods over. Nobody does that for another shop, nor while the buyer
 * wants their money back: they would have both.
 */
export function handOver(world: World, code: string, merchant?: Merchant) {
  const order = world.orders.find(({ verifycode }) => code && verifycode === code) ?? refuse('核销码不正确')
  if (merchant && order.shop_id !== merchant.id) refuse('这不是您店铺的订单')
  if (order.since.received) refuse('订单已核销')
  if (world.refunds.some(refund => refund.order === order.id && isOpen(refund)))
    refuse('买家正在申请退款，请先处理售后')
  move(world, order, 'received')
}

/** What buyers have fetched from a shop, the latest first. */
export const pickedUp = (world: World, { id }: Merchant) =>
  world.orders
    .filter(({ shop_id, verifycode, since }) => shop_id === id && verifycode && since.received)
    .sort((a, b) => b.since.received! - a.since.received!)
