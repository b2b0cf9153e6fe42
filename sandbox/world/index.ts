import { chat, type ChatRoom } from './chat'
import { counter, type CounterRoom } from './counter'
import { coupons, type CouponsRoom } from './coupons'
import { goods, type GoodsRoom } from './goods'
import { groups, type GroupsRoom } from './groups'
import { levels, type LevelsRoom } from './levels'
import { live, type LiveRoom } from './live'
import { merchants, type MerchantsRoom } from './merchants'
import { money, type MoneyRoom } from './money'
import { orders, type OrdersRoom } from './orders'
import { packets, type PacketsRoom } from './packets'
import { people, type PeopleRoom } from './people'
import { refunds, type RefundsRoom } from './refunds'
import { site, type SiteRoom } from './site'
import { support, type SupportRoom } from './support'
import { type Clock, seedClock } from './clock'
import { type Seen, seedSeen } from './seen'

/** What the sandbox knows: plain records. Whatever follows from them is worked out when somebody asks, never stored. */
export interface World
  extends
    PeopleRoom,
    MerchantsRoom,
    GoodsRoom,
    CouponsRoom,
    MoneyRoom,
    OrdersRoom,
    CounterRoom,
    RefundsRoom,
    GroupsRoom,
    PacketsRoom,
    LevelsRoom,
    ChatRoom,
    LiveRoom,
    SiteRoom,
    SupportRoom {
  clock: Clock
  seen: Seen[]
}

/** How each list of records begins. */
export type Seeds<Room> = { [List in keyof Room]: (world: World) => Room[List] }

/** A seed may read what stands above its own. */
const seeds: Seeds<World> = {
  clock: seedClock,
  ...people,
  ...merchants,
  ...goods,
  ...coupons,
  ...orders,
  ...counter,
  ...refunds,
  ...groups,
  ...money,
  ...packets,
  ...levels,
  ...chat,
  ...live,
  ...site,
  ...support,
  seen: seedSeen,
}

export function seedWorld() {
  const world = {} as World
  for (const [list, seed] of Object.entries(seeds)) Object.assign(world, { [list]: seed(world) })
  return world
}
