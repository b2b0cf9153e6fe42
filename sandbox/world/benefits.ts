import type { World } from '.'
import type { OrderType } from '../../src/api/pay'
import { payByCard } from './bills/bills'
import { grantQuotas } from './business/quotas'
import { grantSoftware } from './business/software'
import { grantStored } from './counter/stored'
import { takePlace } from './groups/teams'
import { rise } from './levels/levels'
import { grantCoins } from './live/tips'
import { topUp } from './money/topups'
import type { Order } from './orders/orders'

/**
 * What a paid order brings besides its own state, by its kind. The rules themselves place orders, so name them in a function
 * as here, not by themselves.
 */
const benefits: { [Kind in OrderType]: (world: World, order: Order<Kind>) => void } = {
  business: (world, order) => grantSoftware(world, order),
  buy_num: (world, order) => grantQuotas(world, order),
  goods: () => {},
  groups: (world, order) => takePlace(world, order),
  level: (world, order) => rise(world, order),
  mobile: (world, order) => payByCard(world, order),
  power: (world, order) => payByCard(world, order),
  recharge: (world, order) => grantCoins(world, order),
  stored: (world, order) => grantStored(world, order),
  topup: (world, order) => topUp(world, order),
}

export const grantBenefits = (world: World, order: Order) =>
  (benefits[order.type] as (world: World, order: Order) => void)(world, order)
