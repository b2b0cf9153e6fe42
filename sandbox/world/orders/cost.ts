import Big from 'big.js'
import { billCost, isBill } from '../bills/bills'
import type { Order } from './orders'

/** What has been paid for an order in the end: without what has gone back since. */
export const costOf = (order: Order) =>
  isBill(order)
    ? billCost(order)
    : order.rows.reduce((sum, { refunded = 0 }) => sum.minus(refunded), Big(order.pay.price))
