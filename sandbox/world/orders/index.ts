import type { Seeds } from '..'
import { seedOrders, seedPayments } from './demo'
import type { Order } from './orders'
import type { Payment } from './payments'

export interface OrdersRoom {
  orders: Order[]
  payments: Payment[]
}

export const orders: Seeds<OrdersRoom> = {
  orders: seedOrders,
  payments: seedPayments,
}
