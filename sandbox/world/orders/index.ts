import type { Seeds } from '..'
import { seedOrders, seedPayments } from './demo'
import type { Order } from './orders'
import type { Payment } from './payments'

export interface OrdersRecords {
  orders: Order[]
  payments: Payment[]
}

export const orders: Seeds<OrdersRecords> = {
  orders: seedOrders,
  payments: seedPayments,
}
