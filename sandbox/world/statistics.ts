/*
 * Gathers the numbers on a person's badges. Every area has a counter that returns just the fields
 * it knows, and statistics lays these over a full set of zeros.
 */
import type { World } from '.'
import type { Statistics } from '../../src/api/user'
import { countCoupons } from './coupons/coupons'
import { countInterests } from './goods/interests'
import { countMessages } from './chat/messages'
import { countNotices } from './chat/notices'
import { countGroups } from './groups/teams'
import { countFollows } from './find/follows'
import { countOrders } from './orders/orders'
import { countAccounts } from './money/channels'
import { countRefunds } from './refunds/refunds'

/** What an area knows of a person's badges. */
export type Counters = (
  world: World,
  user: number,
) => { [Group in keyof Statistics]?: Partial<Statistics[Group]> }

/**
 * The order matters only if two counters return the same field: the later one then replaces the
 * earlier.
 */
const counters: Counters[] = [
  countCoupons,
  countInterests,
  countFollows,
  countNotices,
  countMessages,
  countOrders,
  countGroups,
  countRefunds,
  countAccounts,
]

export function statistics(world: World, user: number): Statistics {
  // Made anew for each call, as the loop writes into it. A field that no counter returns stays 0.
  const sum: Statistics = {
    order: { pay: 0, delive: 0, receiving: 0, evaluate: 0, customer: 0, whole: 0, groups: 0 },
    dynamic: { collection: 0, concern: 0, footprint: 0, coupon: 0, accountbank: 0 },
    notice: { order: 0, notice: 0, chat: 0 },
  }
  for (const count of counters) {
    const { order, dynamic, notice } = count(world, user)
    // Values are copied, not added up. A group that a counter leaves out is undefined, which
    // Object.assign skips.
    Object.assign(sum.order, order)
    Object.assign(sum.dynamic, dynamic)
    Object.assign(sum.notice, notice)
  }
  return sum
}
