/*
 * Gathers the seeds of all money records: withdrawals, ledger and the time up to which subsidies
 * are paid.
 */
import type { Seeds } from '..'
import { seedLedger } from './demo'
import { seedWithdrawals } from './demoWithdrawals'
import type { Entry } from './ledger'
import { paySubsidies } from './payouts'
import type { Withdrawal } from './withdrawals'

export interface MoneyRecords {
  withdrawals: Withdrawal[]
  ledger: Entry[]
  /** Until when cash subsidies have been paid out. */
  subsidised: number
}

export const money: Seeds<MoneyRecords> = {
  withdrawals: seedWithdrawals,
  ledger: seedLedger,
  subsidised: world => {
    // `paySubsidies` does nothing once this has reached today's midnight, so it starts at zero.
    world.subsidised = 0
    paySubsidies(world)
    return world.subsidised
  },
}
