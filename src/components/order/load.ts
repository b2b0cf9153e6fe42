import type { Order, OrderState } from '@/api/order'
import { call, type Reply } from '@/platform/request'
import { asPaid } from './states'

/** A group order's states in those of the mall. While its group fills up, it is paid for and waits. */
const mallState: OrderState[] = [1, 1, 2, 2, 3, 4, 6, 7]

const ofMall = (order: Order): Order => ({ ...order, state: mallState[order.state]! })

/** Orders that were paid for together, by their ids. One that is gone leaves the others; without an answer none shows. */
export async function loadOrders(ids: string, ofGroup: boolean): Promise<Reply<Order[]>> {
  const endpoint = ofGroup ? 'GET /corvex/groups/order/getOrderInfo' : 'GET /corvex/order/getOrderInfo'
  const replies = await Promise.all(ids.split(',').map(id => call(endpoint, { id })))
  const orders = replies.flatMap(reply => (reply.code === 1 ? [reply.data] : []))
  const failed = replies.filter(reply => reply.code !== 1)
  const fault = failed.find(({ code }) => code === undefined) ?? (orders.length ? undefined : failed[0])
  return fault ?? { ...replies[0]!, code: 1, data: (ofGroup ? orders.map(ofMall) : orders).map(asPaid) }
}
