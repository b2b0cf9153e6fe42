import type { Seeds } from '..'
import { seedSales } from './demo'
import type { Allowance, Sale } from './sales'

export interface CounterRoom {
  sales: Sale[]
  allowances: Allowance[]
}

export const counter: Seeds<CounterRoom> = {
  sales: seedSales,
  allowances: () => [],
}
