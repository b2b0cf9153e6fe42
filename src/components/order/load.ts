import type { Order, OrderState } from '@/api/order'
import { call, ok } from '@/platform/request'
import { asPaid } from './states'

/** A group order's states in those of the mall. While its group fills up, it is paid for and waits. */
const mallState: OrderState[] = [1, 1, 2, 2, 3, 4, 6, 7]

export async function loadOrder(id: string, ofGroup: boolean): Promise<Order | undefined> {
  const reply = ofGroup
    ? await call('GET /corvex/groups/order/getOrderInfo', { id })
    : await call('GET /corvex/order/getOrderInfo', { id })
  if (!ok(reply)) return
  const order = reply.data
  return asPaid(ofGroup ? { ...order, state: mallState[order.state]! } : order)
}
