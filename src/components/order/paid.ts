import type { OrderType } from '@/api/pay'
import { leaveFor } from '@/platform/pages'
import { call } from '@/platform/request'
import { storage } from '@/platform/storage'
import { withQuery } from '@/platform/url'

interface Paid {
  /** Numbers of orders, joined by ",". */
  order_sn: string
  order_type: OrderType | 'order'
}

/** Written before each payment: the order's page asks with it whether the money has come. */
export function notePayment({ order_sn, order_type }: Paid) {
  storage.set('order_sn', order_sn)
  storage.set('order_type', order_type)
}

/** What was paid for last. It counts once, so that it never speaks for another order. */
export function takePayment(): Paid | undefined {
  const order_sn = storage.get<string>('order_sn')
  const order_type = storage.get<Paid['order_type']>('order_type')
  storage.remove('order_sn', 'order_type')
  return order_sn && order_type ? { order_sn, order_type } : undefined
}

/** Settles the orders that were placed together and that deductions have covered. */
export const settleCovered = (order_id: number, token: string, order_type: 'order' | 'groups') =>
  call('POST /corvex/pay/payment', { order_type, type: 'red', method: 'app', code: null, order_id, token })

const passed = ['pages/user/money/pay', 'pages/user/order/addorder', 'pages/apps/groups/order/confirm']

/** Shows what was paid for. Nobody goes back from there to a checkout or a cashier that is done with. */
export const showPaid = (ids: number[], isFree: boolean, ofGroup = false) =>
  leaveFor(
    withQuery('/pages/user/order/details', {
      id: ids.join(),
      type: 'pay',
      isFree,
      order_type: ofGroup ? 'groups' : undefined,
    }),
    ({ route }) => passed.includes(route),
  )
