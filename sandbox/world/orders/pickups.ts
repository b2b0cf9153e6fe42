import type { World } from '..'
import { refuse } from '../../outcome'
import type { Merchant } from '../merchants/merchants'
import { mayLeave } from '../refunds/refunds'
import { move } from './orders'

/** The shop has scanned the buyer's code and hands the goods over. Nobody does that for another shop. */
export function handOver(world: World, code: string, merchant?: Merchant) {
  const order = world.orders.find(({ verifycode }) => code && verifycode === code) ?? refuse('核销码不正确')
  if (merchant && order.shop_id !== merchant.id) refuse('这不是您店铺的订单')
  if (order.since.received) refuse('订单已核销')
  mayLeave(world, order)
  move(world, order, 'received')
}

/** What buyers have fetched from a shop, the latest first. */
export const pickedUp = (world: World, { id }: Merchant) =>
  world.orders
    .filter(({ shop_id, verifycode, since }) => shop_id === id && verifycode && since.received)
    .sort((a, b) => b.since.received! - a.since.received!)
