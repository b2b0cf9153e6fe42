/*
 * Makes the group purchases and teams that a new world starts with. A table lists what the demo
 * people bought and how many days ago each state was reached; buy turns an entry into an order
 * through the same groupOrder as the checkout. seedTeams then reads the group orders back from the
 * world, so they must be in place before it runs, and adds open teams of other people. Sizes,
 * members and time left follow from the position of the goods rather than from chance.
 */
import type { World } from '..'
import { day, nextId, now } from '../clock'
import { skuById } from '../goods/goods'
import { lineOf } from '../orders/bill'
import { draft, keptAt, type Order, parcelFor, postal, type State } from '../orders/orders'
import { addressesOf } from '../people/addresses'
import { crowd, demo } from '../people/demo'
import { randomNumber } from '../random'
import { groupOrder } from './checkout'
import { groupPrice, ladderPrice, offered, offerOf } from './offers'
import type { Team } from './teams'

/**
 * The states must be written in the order they were reached, because the last key becomes the
 * state of the order. The SKU must exist and its goods must have a group offer.
 */
interface Purchase {
  sku: number
  /** Days ago for each state that it has reached. */
  since: Partial<Record<State, number>>
  /** Bought by oneself. */
  alone?: true
}

const purchases: Record<number, Purchase[]> = {
  [demo.member]: [
    { sku: 50101, since: { unpaid: 31, paid: 31, shipped: 30, received: 28, done: 27 }, alone: true },
    { sku: 40501, since: { unpaid: 16, paid: 16, refunded: 15 } },
    { sku: 70101, since: { unpaid: 9, paid: 9, shipped: 8, received: 5 } },
    { sku: 90201, since: { unpaid: 3.4, paid: 3.4, shipped: 2.3 } },
    { sku: 100101, since: { unpaid: 1.3, paid: 1.3 } },
    { sku: 101, since: { unpaid: 0.2, paid: 0.2, gathering: 0.2 } },
  ],
  [demo.friend]: [{ sku: 60301, since: { unpaid: 0.3, paid: 0.3, gathering: 0.3 } }],
}

/** What the demo people have bought together with others so far. */
export const groupPurchases = (world: World): Order[] =>
  Object.entries(purchases).flatMap(([user, list]) =>
    list.map(purchase => buy(world, Number(user), purchase)),
  )

function buy(world: World, user: number, { sku, since, alone }: Purchase) {
  const { goods_id, price } = skuById(world, sku)!
  const { people_num, ladder } = offerOf(goods_id)!
  // Undefined for goods without a ladder too, which then take the plain group price and size.
  const step = alone ? undefined : ladder[0]
  const line = lineOf(world, { goods_id, sku_id: sku, number: 1 })
  const together = step ? ladderPrice(groupPrice({ price }), step) : groupPrice({ price })
  const order = draft(world, {
    ...groupOrder(
      world,
      { ...line, price: alone ? price : together },
      {
        type: alone ? 'alone' : step ? 'ladder' : 'group',
        people_num: alone ? 1 : (step?.people_num ?? people_num),
        ladder: step,
        groups_id: 0,
      },
    ),
    user,
    since: Object.fromEntries(
      Object.entries(since).map(([state, days]) => [state, Math.round(now(world) - days * day)]),
    ),
    state: Object.keys(since).at(-1) as State,
    address: postal(addressesOf(world, user)[0]!),
  })
  // Runs after the draft, as it needs the times set there. A parcel still on its way has 0 as its
  // signed time.
  if (order.since.shipped) order.parcel = { ...parcelFor(order), signed: order.since.received ?? 0 }
  order.rewarded = keptAt(order) < now(world)
  return order
}

/** The teams of those purchases, and some of others that anybody can join. */
export function seedTeams(world: World): Team[] {
  const others = crowd(world).map(({ id }) => id)
  const start = (
    facts: Omit<Team, 'id' | 'group_no' | 'members'>,
    people: [user: number, order?: number][],
  ) => {
    const id = nextId(world)
    // People who have no order on record get 0 in its place.
    const members = people.map(([user, order = 0]) => ({ id: nextId(world), user, avatar: '', order }))
    return { ...facts, id, group_no: randomNumber('PT'), members }
  }
  const bought = world.orders.flatMap(order => {
    if (order.type !== 'groups' || order.about.type === 'alone') return []
    const { people_num, ladder } = order.about
    const { paid = 0, refunded, gathering } = order.since
    // Gathering is asked first, then refunded; an order with neither belongs to a team that filled
    // up.
    const state = gathering ? 'start' : refunded ? 'fail' : 'success'
    // A full team of 5 gets 4 others. One that is open or has failed gets one less, so that a
    // place stays free: a team of 2 then holds the buyer alone.
    const company = others
      .slice(order.rows[0]!.goods_id % 9)
      .slice(0, people_num - 1 - (state === 'success' ? 0 : 1))
    const goods_id = order.rows[0]!.goods_id
    return start({ goods_id, people_num, ladder, state, validitytime: paid + day }, [
      [order.user, order.id],
      ...company.map((user): [number] => [user]),
    ])
  })
  const open = offered().flatMap((goods_id, place) => {
    const { people_num, ladder } = offerOf(goods_id)!
    return Array.from({ length: 1 + (place % 3) }, (_, index) => {
      // Without a ladder the remainder of a division by 0 is NaN, which finds no step, so the size
      // falls back to that of the offer.
      const step = ladder[index % ladder.length]
      const size = step?.people_num ?? people_num
      // Gives 1 to size - 1 people, so the team is never full, provided that its size is at least
      // 2. At place 4 and index 1 a team of 3 gets 1 + 5 % 2 = 2 people.
      const people = others.slice((place * 5 + index * 3) % 17).slice(0, 1 + ((place + index) % (size - 1)))
      // Lies between 0.1 and 0.9 days, so no team has run out at the start: place 4 and index 1
      // give 0.1 + 16 / 20 = 0.9.
      const left = 0.1 + ((place * 7 + index * 5) % 17) / 20
      return start(
        {
          goods_id,
          people_num: size,
          ladder: step,
          state: 'start',
          validitytime: Math.round(now(world) + left * day),
        },
        people.map((user): [number] => [user]),
      )
    })
  })
  return [...bought, ...open]
}
