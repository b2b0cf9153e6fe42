import Big from 'big.js'
import type { World } from '..'
import { day, midnight } from '../clock'
import { merchantById, ownStore } from '../merchants/merchants'
import { book, type Entry } from '../money/ledger'
import { type Income, withReleases } from '../packets/incomes'
import { type Sale, takings } from './sales'
import { settled, taken } from './takings'

// Of each sale at a counter, the platform gives the store something: a dividend, and a subsidy for its rent. Both come in
// vouchers, a part at each midnight.

const schemes = {
  dividend: { percent: 3, title: '共享分红' },
  rent: { percent: 2, title: '房租补贴' },
}
export type Scheme = keyof typeof schemes

const parts = 5

const earned = (sale: Sale, scheme: Scheme) =>
  taken(sale).times(schemes[scheme].percent).div(100).round(2, Big.roundDown)

/** What has come of it after so many midnights: the first part is a double one. */
function paidAfter(amount: Big, midnights: number) {
  const sum = amount
    .div(parts + 1)
    .round(2, Big.roundUp)
    .times(midnights + 1)
  return midnights < 1 ? Big(0) : sum.lt(amount) ? sum : amount
}

/** What a sale has earned its store. */
interface Share extends Income {
  customer: number
  /** What the store has given back to them. */
  saved: Big
}

/** Pays out what has become due since it was last done. */
export function payShares(world: World) {
  const today = midnight(world)
  if (world.shared >= today) return
  const sales = world.sales.filter(({ state }) => state === 'paid')
  for (let time = world.shared + day; time <= today; time += day)
    for (const sale of sales) {
      const midnights = Math.ceil((time - sale.paytime) / day)
      if (midnights >= 1 && midnights <= parts) paySale(world, sale, midnights, time)
    }
  world.shared = today
}

function paySale(world: World, sale: Sale, midnights: number, createtime: number) {
  const user = merchantById(world, sale.shop_id)!.owner
  for (const kind of Object.keys(schemes) as Scheme[]) {
    const amount = earned(sale, kind)
    const due = paidAfter(amount, midnights).minus(paidAfter(amount, midnights - 1))
    const { title } = schemes[kind]
    if (due.gt(0))
      book(world, {
        ...{ user, account: 'green_point', amount: due, kind, title, ref: sale.trade_no, createtime },
      })
  }
}

/** What was paid out to somebody, the latest first. */
export const sharesPaid = (world: World, user: number, scheme: Scheme): Entry[] =>
  world.ledger
    .filter(
      ({ kind, account, ref, ...entry }) =>
        entry.user === user && kind === scheme && account === 'green_point' && ref,
    )
    .reverse()

/**
 * What the sales of somebody's store have earned, the latest first. They are asked for by their numbers alone, which no two
 * schemes may share.
 */
export function shares(world: World, user: number, scheme: Scheme): Share[] {
  const store = ownStore(world, user)
  if (!store) return []
  const paid = sharesPaid(world, user, scheme)
  return takings(world, store.id)
    .map(sale => ({
      id: scheme === 'rent' ? -sale.id : sale.id,
      number: sale.trade_no,
      kind: scheme,
      shopname: store.shopname,
      price: taken(sale).toFixed(2),
      amount: earned(sale, scheme).toFixed(2),
      customer: sale.user,
      saved: taken(sale).minus(settled(sale)),
      createtime: sale.paytime,
    }))
    .filter(({ amount }) => Number(amount))
    .map(income => withReleases(income, paid))
    .sort((a, b) => b.createtime - a.createtime)
}
