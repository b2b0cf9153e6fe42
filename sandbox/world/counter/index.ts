import type { Seeds } from '..'
import type { Allowance, Sale } from './sales'

export interface CounterRoom {
  sales: Sale[]
  allowances: Allowance[]
}

export const counter: Seeds<CounterRoom> = {
  sales: () => [],
  allowances: () => [],
}
