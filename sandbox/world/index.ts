import { alliance, type AllianceRecords } from './alliance'
import { chat, type ChatRecords } from './chat'
import { counter, type CounterRecords } from './counter'
import { coupons, type CouponsRecords } from './coupons'
import { find, type FindRecords } from './find'
import { goods, type GoodsRecords } from './goods'
import { groups, type GroupsRecords } from './groups'
import { levels, type LevelsRecords } from './levels'
import { live, type LiveRecords } from './live'
import { merchants, type MerchantsRecords } from './merchants'
import { money, type MoneyRecords } from './money'
import { orders, type OrdersRecords } from './orders'
import { packets, type PacketsRecords } from './packets'
import { people, type PeopleRecords } from './people'
import { refunds, type RefundsRecords } from './refunds'
import { registrations, type RegistrationsRecords } from './registrations'
import { site, type SiteRecords } from './site'
import { stock, type StockRecords } from './stock'
import { support, type SupportRecords } from './support'
import { offers, type OfferRecords } from './offers'
import type { Answered } from './answered'
import { type Clock, seedClock } from './clock'
import { type Seen, seedSeen } from './seen'

/** What the sandbox knows: plain records. Whatever follows from them is worked out when somebody asks, never stored. */
export interface World
  extends
    AllianceRecords,
    PeopleRecords,
    MerchantsRecords,
    GoodsRecords,
    FindRecords,
    CouponsRecords,
    MoneyRecords,
    OrdersRecords,
    CounterRecords,
    RefundsRecords,
    RegistrationsRecords,
    GroupsRecords,
    PacketsRecords,
    LevelsRecords,
    ChatRecords,
    LiveRecords,
    SiteRecords,
    StockRecords,
    SupportRecords,
    OfferRecords {
  clock: Clock
  seen: Seen[]
  answered: Answered[]
}

/** How each list of records begins. */
export type Seeds<Records> = { [List in keyof Records]: (world: World) => Records[List] }

/** A seed may read what stands above its own. */
const seeds: Seeds<World> = {
  clock: seedClock,
  ...people,
  ...merchants,
  ...alliance,
  ...goods,
  ...coupons,
  ...orders,
  ...counter,
  ...refunds,
  ...registrations,
  ...groups,
  ...money,
  ...packets,
  ...levels,
  ...chat,
  ...live,
  ...find,
  ...site,
  ...stock,
  ...support,
  ...offers,
  seen: seedSeen,
  answered: () => [],
}

export function seedWorld() {
  const world = {} as World
  for (const [list, seed] of Object.entries(seeds)) Object.assign(world, { [list]: seed(world) })
  return world
}
