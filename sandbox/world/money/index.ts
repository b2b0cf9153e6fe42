import type { Seeds } from '..'
import { seedLedger } from './demo'
import { seedWithdrawals } from './demoWithdrawals'
import type { Entry } from './ledger'
import type { Withdrawal } from './withdrawals'

export interface MoneyRoom {
  withdrawals: Withdrawal[]
  ledger: Entry[]
}

export const money: Seeds<MoneyRoom> = {
  withdrawals: seedWithdrawals,
  ledger: seedLedger,
}
