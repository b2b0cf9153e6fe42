import type { World } from '..'
import type { ActiveSource } from '../../../src/api/activity'
import { isToday } from '../clock'
import { merchantOf } from '../merchants/merchants'
import { sumOf } from '../money/sums'
import { costOf } from '../orders/cost'
import { isGone } from '../orders/orders'

interface Activity {
  points: number
  createtime: number
}

/**
 * A point for each yuan spent, or earned at one's own shop, and ten for each friend brought along: the latest first. What
 * has gone back counts as neither.
 */
export function activities(world: World, user: number, source: ActiveSource): Activity[] {
  const shop = merchantOf(world, user)?.id
  const counts = (trade: { user: number; shop_id: number }) =>
    source === 1 ? trade.user === user : trade.shop_id === shop
  const deeds =
    source === 2
      ? world.relations
          .filter(({ kind, from }) => kind === 'invited' && from === user)
          .map(({ createtime }) => ({ points: 10, createtime }))
      : [
          ...world.orders
            .filter(order => order.type !== 'topup' && order.since.paid && !isGone(order) && counts(order))
            .map(order => ({ points: Number(costOf(order)), createtime: order.since.paid! })),
          ...world.sales
            .filter(sale => sale.state === 'paid' && counts(sale))
            .map(({ price, real_price, paytime }) => ({
              // What vouchers pay is none of the customer's money, as their receipt says.
              points: Number(source === 1 ? real_price : price),
              createtime: paytime,
            })),
        ]
  return deeds
    .map(({ points, createtime }) => ({ points: Math.round(points), createtime }))
    .filter(({ points }) => points)
    .sort((a, b) => b.createtime - a.createtime)
}

/** Today's points, by where they came from. */
export function activeValues(world: World, user: number) {
  const today = (source: ActiveSource) =>
    activities(world, user, source)
      .filter(isToday(world))
      .reduce((sum, { points }) => sum + points, 0)
  const [spent, earned, shared] = [today(1), today(3), today(2)]
  const bonuses = world.ledger.filter(entry => entry.user === user && entry.kind === 'active')
  return {
    totalActiveValue: spent + earned + shared,
    todayConsumerTotal: spent,
    todayMerchantTotal: earned,
    todayInviteTotal: shared,
    bonusTotal: sumOf(bonuses).toFixed(2),
  }
}
