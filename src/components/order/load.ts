import type { Order, OrderState } from '@/api/order'
import { call } from '@/platform/request'
import { asPaid } from './states'

/** A group order's states in those of the mall. While its group fills up, it is paid for and waits. */
const mallState: OrderState[] = [1, 1, 2, 2, 3, 4, 6, 7]

const ofMall = (order: Order): Order => ({ ...order, state: mallState[order.state]! })

/** Orders that were paid for together, by their ids. One that is gone leaves the others; without an answer none shows. */
export async function loadOrders(ids: string, ofGroup: boolean) {
  const endpoint = ofGroup ? 'GET /corvex/groups/order/getOrderInfo' : 'GET /corvex/order/getOrderInfo'
  const replies = await Promise.all(ids.split(',').map(id => call(endpoint, { id })))
  const found = replies.flatMap(reply => (reply.code === 1 ? [reply.data] : []))
  const orders = (ofGroup ? found.map(ofMall) : found).map(asPaid)
  const refusal = replies.find(({ code }) => code !== 1)
  return { orders, refusal, lost: replies.some(({ code }) => code === undefined) }
}
