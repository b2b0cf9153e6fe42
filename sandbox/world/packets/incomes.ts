import Big from 'big.js'
import type { World } from '..'
import { day, now } from '../clock'
import { saleByNumber } from '../counter/sales'
import { merchantById, signOf } from '../merchants/merchants'
import { book, entries, type Entry, type EntryKind, isGain } from '../money/ledger'
import { earned, type Order } from '../orders/orders'
import { sumOf } from '../money/sums'

// Red packets are earned by buying, and turn into vouchers day by day.

export interface Income {
  id: number
  /** The number of the order that it came from, or one of its own. */
  number: string
  kind: EntryKind
  shopname: string
  price: string
  amount: string
  /** What has become vouchers so far, the latest first. */
  releases: Entry[]
  state: 'new' | 'running' | 'over'
  createtime: number
}

const numberOf = ({ ref, createtime, id }: Entry) => ref || `${createtime}${id}`

/** Turned into vouchers, the latest first. */
export const releases = (world: World, user: number) =>
  entries(world, user, 'green_point')
    .filter(({ kind }) => kind === 'release')
    .reverse()

/** The latest first, with what orders will bring once their goods have been kept. What has gone back brings nothing. */
export function incomes(world: World, user: number): Income[] {
  const released = releases(world, user)
  const orders = world.orders.filter(order => order.user === user)
  const facts = (order: Order) => ({
    id: order.id,
    number: order.order_no,
    shopname: shopname(world, order),
    price: order.pay.price,
    amount: earned(order),
  })
  const coming = orders
    .filter(order => order.since.paid && !order.rewarded)
    .map(order => ({ ...facts(order), kind: 'redpacket' as const, createtime: order.since.paid! }))
  const credited = entries(world, user, 'dz_redpacket')
    .filter(isGain)
    .map(entry => {
      const { id, kind, title, amount, createtime } = entry
      const order = world.orders.find(({ order_no }) => order_no === entry.ref)
      const price = order?.pay.price ?? saleByNumber(world, entry.ref)?.price ?? '0.00'
      const own = { id, number: numberOf(entry), shopname: title, price, amount }
      // Of what goods have earned, a part may have gone back.
      return { ...(order?.rewarded ? facts(order) : own), kind, createtime }
    })
  return [...coming, ...credited]
    .filter(({ amount }) => Number(amount))
    .map(income => withReleases(income, released))
    .sort((a, b) => b.createtime - a.createtime || b.id - a.id)
}

/** With what has come of it so far, out of all that was paid out to the same person. */
export function withReleases<Facts extends Omit<Income, 'releases' | 'state'>>(
  income: Facts,
  released: Entry[],
): Facts & Income {
  const releases = released.filter(({ ref }) => ref === income.number)
  const state = !releases.length ? 'new' : sumOf(releases).lt(income.amount) ? 'running' : 'over'
  return { ...income, releases, state }
}

const shopname = (world: World, { shop_id, title }: Order) => {
  const merchant = merchantById(world, shop_id)
  return merchant ? signOf(world, merchant).shopname : title
}

/** A packet lasts about a month, and begins with a double part. */
const days = 30

export const isDouble = (income: Income, release: Entry) => release === income.releases.at(-1)

/** Releases what has become due since it was last done. */
export function releasePackets(world: World) {
  const first = world.released + day
  if (first > now(world)) return
  const { packets, purses } = standing(world)
  for (let time = first; time <= now(world); time += day) {
    world.released = time
    for (const packet of packets) {
      const { user, ref, amount, left, createtime } = packet
      const purse = purses.get(user)!
      const part = amount.times(left.eq(amount) ? 2 : 1).div(days)
      const due = [part.round(2, Big.roundUp), left, purse].reduce((least, next) =>
        next.lt(least) ? next : least,
      )
      if (createtime >= time || !due.gt(0)) continue
      packet.left = left.minus(due)
      purses.set(user, purse.minus(due))
      const booking = { user, kind: 'release', title: '消费补贴发放', ref, createtime: time } as const
      book(world, { ...booking, account: 'dz_redpacket', amount: due.neg() })
      book(world, { ...booking, account: 'green_point', amount: due })
    }
  }
}

/** What is left of each packet, and what everybody has altogether. */
function standing(world: World) {
  const packets = new Map<string, { user: number; ref: string; amount: Big; left: Big; createtime: number }>()
  const purses = new Map<number, Big>()
  for (const entry of world.ledger) {
    if (entry.account !== 'dz_redpacket') continue
    const { user, amount, createtime } = entry
    purses.set(user, (purses.get(user) ?? Big(0)).plus(amount))
    const ref = numberOf(entry)
    const known = packets.get(`${user} ${ref}`)
    // What an order was paid with is no part of what it earns later, and nor is it when it comes back.
    if (!isGain(entry) && (!known || Number(amount) > 0)) continue
    const packet = known ?? { user, ref, amount: Big(0), left: Big(0), createtime }
    if (isGain(entry)) packet.amount = packet.amount.plus(amount)
    packet.left = packet.left.plus(amount)
    packets.set(`${user} ${ref}`, packet)
  }
  return { packets: [...packets.values()], purses }
}
