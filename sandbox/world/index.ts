import { type Clock, seedClock } from './clock'
import { seedMessages, seedNotices } from './chat/demo'
import type { Message } from './chat/messages'
import type { Notice } from './chat/notices'
import type { Coupon, HeldCoupon } from './coupons/coupons'
import { seedCoupons, seedHeldCoupons } from './coupons/demo'
import type { Comment } from './goods/comments'
import { seedComments, seedFavourites, seedFootprints, seedGoods, seedSearches } from './goods/demo'
import type { Goods } from './goods/goods'
import type { Interest } from './goods/interests'
import type { Searched } from './goods/searches'
import { type Room, seedLives } from './live/lives'
import { seedShops, seedStores } from './merchants/demo'
import type { Shop } from './merchants/shops'
import type { Store } from './merchants/stores'
import { seedLedger } from './money/demo'
import type { Entry } from './money/ledger'
import type { Payout } from './money/payouts'
import { seedOrders, seedPayments } from './orders/demo'
import type { Order } from './orders/orders'
import type { Payment } from './orders/payments'
import type { OwnedAddress } from './people/addresses'
import type { SmsCode } from './people/codes'
import { seedAddresses, seedPeople, seedRelations } from './people/demo'
import type { Person } from './people/people'
import type { Relation } from './people/relations'
import type { Session } from './people/sessions'
import { type Seen, seedSeen } from './seen'
import { type Announcement, type Campaign, seedAnnouncements } from './site/news'
import { type Release, seedRelease } from './site/release'

/** What the sandbox knows: plain records. Whatever follows from them is worked out when somebody asks, never stored. */
export interface World {
  clock: Clock
  people: Person[]
  sessions: Session[]
  codes: SmsCode[]
  relations: Relation[]
  ledger: Entry[]
  shops: Shop[]
  stores: Store[]
  goods: Goods[]
  comments: Comment[]
  coupons: Coupon[]
  heldCoupons: HeldCoupon[]
  favourites: Interest[]
  footprints: Interest[]
  notices: Notice[]
  messages: Message[]
  addresses: OwnedAddress[]
  orders: Order[]
  payments: Payment[]
  payouts: Payout[]
  lives: Room[]
  announcements: Announcement[]
  searches: Searched[]
  campaign: Campaign
  seen: Seen[]
  release: Release
}

/** How each slice begins. A seed may read the slices above its own. */
const seeds: { [Slice in keyof World]: (world: World) => World[Slice] } = {
  clock: seedClock,
  people: seedPeople,
  sessions: () => [],
  codes: () => [],
  relations: seedRelations,
  ledger: seedLedger,
  shops: seedShops,
  stores: seedStores,
  goods: seedGoods,
  comments: seedComments,
  coupons: seedCoupons,
  heldCoupons: seedHeldCoupons,
  favourites: seedFavourites,
  footprints: seedFootprints,
  notices: seedNotices,
  messages: seedMessages,
  addresses: seedAddresses,
  orders: seedOrders,
  payments: seedPayments,
  payouts: () => [],
  lives: seedLives,
  announcements: seedAnnouncements,
  searches: seedSearches,
  campaign: () => 'none',
  seen: seedSeen,
  release: seedRelease,
}

export function seedWorld() {
  const world = {} as World
  for (const [slice, seed] of Object.entries(seeds)) Object.assign(world, { [slice]: seed(world) })
  return world
}
