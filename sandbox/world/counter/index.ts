import type { Seeds } from '..'
import { seedSales } from './demo'
import type { Allowance, Sale } from './sales'

export interface CounterRecords {
  sales: Sale[]
  allowances: Allowance[]
}

export const counter: Seeds<CounterRecords> = {
  sales: seedSales,
  allowances: () => [],
}
