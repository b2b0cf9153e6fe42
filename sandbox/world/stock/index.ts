/*
 * Ties the records of clerks and shelves to the functions that first fill them.
 */
import type { Seeds } from '..'
import { seedClerks, seedShelves } from './demo'
import type { Clerk, ShelfGoods } from './stock'

export interface StockRecords {
  clerks: Clerk[]
  shelves: ShelfGoods[]
}

export const stock: Seeds<StockRecords> = {
  clerks: seedClerks,
  shelves: seedShelves,
}
