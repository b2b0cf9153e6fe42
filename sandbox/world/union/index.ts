/*
 * Ties the records of union orders to the function that first fills them.
 */
import type { Seeds } from '..'
import { seedUnionOrders } from './demo'
import type { UnionOrder } from './orders'

export interface UnionRecords {
  unionOrders: UnionOrder[]
}

export const union: Seeds<UnionRecords> = {
  unionOrders: seedUnionOrders,
}
