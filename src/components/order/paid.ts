import type { OrderType, PayableOrder } from '@/api/pay'
import type { Payment } from '@/platform/charge'
import { leaveFor } from '@/platform/pages'
import { call } from '@/platform/request'
import { storage } from '@/platform/storage'
import { withQuery } from '@/platform/url'

/** Orders that are paid for together are of one kind. */
export const paymentFor = (orders: PayableOrder[]): Payment<OrderType> => ({
  order_sn: orders.map(order => order.order_no).join(),
  order_type: orders[0]!.type,
})

/** Written before each payment: the order's page asks with it whether the money has come. */
export function notePayment({ order_sn, order_type }: Payment) {
  storage.set('order_sn', order_sn)
  storage.set('order_type', order_type)
}

/** What was paid for last. It counts once, so that it never speaks for another order. */
export function takePayment(): Payment | undefined {
  const order_sn = storage.get('order_sn')
  const order_type = storage.get('order_type')
  storage.remove('order_sn', 'order_type')
  return order_sn && order_type ? { order_sn, order_type } : undefined
}

/** What deductions have covered goes by another name, but for group buys. */
export const coveredType = ([order]: PayableOrder[]) => (order!.type === 'groups' ? 'groups' : 'order')

/** Settles the orders that were placed together and that deductions have covered. */
export const settleCovered = (orders: PayableOrder[], token: string) =>
  call('POST /corvex/pay/payment', {
    order_type: coveredType(orders),
    type: 'red',
    method: 'app',
    code: null,
    order_id: orders[0]!.order_id,
    token,
  })

const passed = ['pages/user/money/pay', 'pages/user/order/addorder', 'pages/apps/groups/order/confirm']

/** Shows what was paid for. Nobody goes back from there to a checkout or a cashier that is done with. */
export function showPaid(payment: Payment, orders: PayableOrder[], isFree: boolean) {
  notePayment(payment)
  const id = orders.map(order => order.order_id).join()
  const order_type = payment.order_type === 'groups' ? 'groups' : undefined
  return leaveFor(
    withQuery('/pages/user/order/details', { id, type: 'pay', isFree, order_type }),
    ({ route }) => passed.includes(route),
  )
}
