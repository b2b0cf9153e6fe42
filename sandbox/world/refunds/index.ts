import type { Seeds } from '..'
import { seedRefunds } from './demo'
import type { Refund } from './refunds'

export interface RefundsRecords {
  refunds: Refund[]
  /** How the payment services take it when money is to go back: at once, within a day, or not at all. */
  paybacks: 'quick' | 'slow' | 'failing'
}

export const refunds: Seeds<RefundsRecords> = {
  refunds: seedRefunds,
  paybacks: () => 'quick',
}
