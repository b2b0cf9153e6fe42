import { type OwnedAddress, seedAddresses } from './addresses'
import { type Clock, seedClock } from './clock'
import type { SmsCode } from './codes'
import { type Comment, seedComments } from './comments'
import { type Coupon, type HeldCoupon, seedCoupons, seedHeldCoupons } from './coupons'
import { type Goods, seedGoods } from './goods'
import { type Interest, seedFavourites, seedFootprints } from './interests'
import { seedOrders, seedPayments } from './history'
import { type Entry, seedLedger } from './ledger'
import { type Room, seedLives } from './lives'
import { type Message, seedMessages } from './messages'
import { type Announcement, type Campaign, seedAnnouncements } from './news'
import { type Notice, seedNotices } from './notices'
import type { Order } from './orders'
import type { Payment } from './payments'
import type { Payout } from './payouts'
import { type Person, seedPeople } from './people'
import { type Relation, seedRelations } from './relations'
import { type Release, seedRelease } from './release'
import { type Searched, seedSearches } from './searches'
import { type Seen, seedSeen } from './seen'
import type { Session } from './sessions'
import { seedShops, type Shop } from './shops'
import { seedStores, type Store } from './stores'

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
