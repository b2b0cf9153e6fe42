import type { Seeds } from '..'
import { day, midnight } from '../clock'
import { seedSales } from './demo'
import type { Allowance, Sale } from './sales'

export interface CounterRecords {
  sales: Sale[]
  allowances: Allowance[]
  /** Until which midnight stores have got their shares. */
  shared: number
}

export const counter: Seeds<CounterRecords> = {
  sales: seedSales,
  allowances: () => [],
  shared: world => midnight(world) - 30 * day,
}
