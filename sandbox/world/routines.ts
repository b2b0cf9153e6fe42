import type { World } from '.'
import { endDeserted } from '../broadcasts'
import { keepBills } from './bills/bills'
import { hearOfSales } from './counter/sales'
import { payShares } from './counter/shares'
import { keepTeams } from './groups/teams'
import { paySubsidies } from './money/payouts'
import { keepOrders } from './orders/orders'
import { hearOfPayments, returnUnsent } from './orders/payments'
import { releasePackets } from './packets/incomes'
import { payPartners } from './partners/incomes'
import { keepRefunds } from './refunds/refunds'

/** What happens by itself as time goes by. Each does what has become due, however late it is called. */
const routines: ((world: World) => void)[] = [
  hearOfPayments,
  hearOfSales,
  keepOrders,
  returnUnsent,
  keepBills,
  keepTeams,
  keepRefunds,
  payPartners,
  releasePackets,
  payShares,
  paySubsidies,
  endDeserted,
]

export const catchUp = (world: World) => routines.forEach(routine => routine(world))
