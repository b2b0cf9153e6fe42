import type { Order } from '@/api/order'
import { call, type Reply } from '@/platform/request'
import type { OrderKind } from './kind'
import { asMall, asPaid } from './states'

/** Orders that were paid for together, by their ids. One that is gone leaves the others; without an answer none shows. */
export async function loadOrders(ids: string, kind: OrderKind): Promise<Reply<Order[]>> {
  const ofGroup = kind === 'groups'
  const endpoint = ofGroup ? 'GET /corvex/groups/order/getOrderInfo' : 'GET /corvex/order/getOrderInfo'
  const replies = await Promise.all(ids.split(',').map(id => call(endpoint, { id })))
  const orders = replies.flatMap(reply => (reply.code === 1 ? [reply.data] : []))
  const failed = replies.filter(reply => reply.code !== 1)
  const fault = failed.find(({ code }) => code === undefined) ?? (orders.length ? undefined : failed[0])
  return fault ?? { ...replies[0]!, code: 1, data: (ofGroup ? orders.map(asMall) : orders).map(asPaid) }
}
