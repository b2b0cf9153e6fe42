import Big from 'big.js'
import type { World } from '..'
import { isBill } from '../bills/bills'
import type { BillKind } from '../bills/kinds'
import { now } from '../clock'
import { saleByNumber } from '../counter/sales'
import { type DataRecord, dataRecords } from '../gifts/data'
import { merchantById } from '../merchants/merchants'
import { balance, book, type Entry, transfer } from '../money/ledger'
import { keptAt, type Order } from '../orders/orders'
import { isOpen } from '../refunds/refunds'

// Of what people spend, a part goes to whoever has invited them: at once, but only to be had once the goods were kept.

const percent = 3

const shareOf = (amount: string) => Big(amount).times(percent).div(100).round(2, Big.roundDown)

const titles: Record<BillKind, string> = { mobile: '话费收益', power: '生活收益' }
const titleOf = (order: Order) => (isBill(order) ? titles[order.type] : '商品收益')

const orderByNumber = (world: World, number: string) =>
  world.orders.find(({ order_no }) => order_no === number)

/** What the purchase of a partner has brought, as it stands. */
export interface PartnerIncome extends Pick<Entry, 'id' | 'user' | 'ref' | 'title' | 'createtime'> {
  amount: Big
  /** What of it waits until it is certain. */
  waiting: Big
}

/** Follows from the ledger, whose entries about a purchase bear its number. */
function allIncomes(world: World) {
  const incomes = new Map<string, PartnerIncome>()
  for (const { id, user, kind, account, ref, title, amount, createtime } of world.ledger) {
    if (kind !== 'partner' || !ref || (account !== 'settling' && account !== 'money')) continue
    const known = incomes.get(ref)
    const income = known ?? { id, user, ref, title, createtime, amount: Big(0), waiting: Big(0) }
    income.amount = income.amount.plus(amount)
    if (account === 'settling') income.waiting = income.waiting.plus(amount)
    incomes.set(ref, income)
  }
  return incomes
}

/** Those of one person, the latest first. What went back has brought nothing. */
export const partnerIncomes = (world: World, user: number) =>
  [...allIncomes(world).values()]
    .filter(income => income.user === user && income.amount.gt(0))
    .sort((a, b) => b.createtime - a.createtime)

/** Who bought it, and for how much. */
export function purchaseOf(world: World, { ref }: PartnerIncome) {
  const order = orderByNumber(world, ref)
  const { user, price } = order ? { ...order, ...order.pay } : saleByNumber(world, ref)!
  return { user, price }
}

/**
 * Which way of selling has brought it, by the number that the app knows it by: the counters of stores, recharges and what
 * else isn't of the mall, the mall, or a live room.
 */
export function wayOfSelling(world: World, { ref }: PartnerIncome) {
  const order = orderByNumber(world, ref)
  if (!order) return 1
  if (order.type === 'goods') return order.about.liveid ? 4 : 3
  return order.type === 'groups' ? 3 : 2
}

function earn(world: World, { number: ref, user, amount, createtime }: DataRecord) {
  const invitation = world.relations.find(({ kind, to }) => kind === 'invited' && to === user)
  const share = shareOf(amount)
  if (!invitation || !share.gt(0)) return
  if (invitation.createtime > createtime) return
  // Stores earn from what their partners spend elsewhere.
  const sale = saleByNumber(world, ref)
  if (sale && merchantById(world, sale.shop_id)!.owner === invitation.from) return
  const order = orderByNumber(world, ref)
  const title = order ? titleOf(order) : '联盟收益'
  book(world, {
    ...{ user: invitation.from, account: 'settling', kind: 'partner', title, ref, createtime },
    amount: share,
  })
}

/** From when on it is certain: once goods were kept, and bills were paid. Nothing else comes back. */
function certainFrom(world: World, { ref, createtime }: PartnerIncome) {
  const order = orderByNumber(world, ref)
  if (order && isBill(order)) return order.about.settled ?? Infinity
  if (!order?.rows.length) return createtime
  return world.refunds.some(refund => refund.order === order.id && isOpen(refund)) ? Infinity : keptAt(order)
}

export function payPartners(world: World) {
  const purchases = new Map(dataRecords(world).map(record => [record.number, record]))
  const known = allIncomes(world)
  for (const purchase of purchases.values()) if (!known.has(purchase.number)) earn(world, purchase)
  for (const income of allIncomes(world).values()) {
    const { user, ref, title, amount, waiting } = income
    const booking = { user, kind: 'partner', title, ref } as const
    const due = shareOf(purchases.get(ref)?.amount ?? '0')
    const excess = amount.minus(due)
    if (excess.gt(0)) takeBack(world, booking, excess, waiting.gt(0) ? 'settling' : 'money')
    if (!waiting.gt(0)) continue
    const createtime = certainFrom(world, income)
    if (due.gt(0) && createtime <= now(world))
      transfer(world, { ...booking, createtime }, { settling: due.neg(), money: due })
  }
}

/** What has been spent already is taken once there is something again. */
function takeBack(
  world: World,
  booking: Pick<Entry, 'user' | 'kind' | 'title' | 'ref'>,
  excess: Big,
  account: 'settling' | 'money',
) {
  const there = Big(balance(world, booking.user, account))
  const amount = there.lt(excess) ? there : excess
  if (amount.gt(0)) book(world, { ...booking, title: `${booking.title}退回`, account, amount: amount.neg() })
}
