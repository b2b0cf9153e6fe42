import type { Seeds } from '..'
import { seedLedger } from './demo'
import type { Entry } from './ledger'

export interface MoneyRoom {
  ledger: Entry[]
}

export const money: Seeds<MoneyRoom> = {
  ledger: seedLedger,
}
