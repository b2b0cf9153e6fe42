import Big from 'big.js'
import type { World } from '..'
import type { WarehouseFrame } from '../../../src/api/frames'
import type { Dividend } from '../../../src/api/stores'
import { refuse } from '../../outcome'
import { dateText } from '../clock'
import type { Scheme } from '../counter/shares'
import { channelNumber, channels } from '../money/channels'
import { book, type Entry } from '../money/ledger'
import { isQuiet } from '../money/payouts'
import { sumOf } from '../money/sums'
import type { Person } from '../people/people'
import { see } from '../seen'
import { ownStore } from './merchants'

// The platform shares its takings with the stores.

export function shareWith(world: World, user: number, amount: string, pay_type: number) {
  if (!ownStore(world, user)) refuse('这位用户没有数店')
  const account = channels[pay_type] ?? refuse('没有这种打款方式')
  const share = { account, amount: Big(amount).round(2), kind: 'dividend', title: '数店共享分红' } as const
  const entry = book(world, { user, ...share })
  if (isQuiet(world, entry)) see(world, user, `dividend ${entry.id}`)
}

/** What an owner hears of next: all that came on a day to the same account. */
export function tellDividend(world: World, { id, avatar, nickname }: Person): WarehouseFrame | undefined {
  const told = new Set(world.seen.filter(({ user }) => user === id).map(({ what }) => what))
  const news = world.ledger.filter(
    entry => entry.user === id && entry.kind === 'dividend' && !told.has(`dividend ${entry.id}`),
  )
  const [first] = news
  if (!first) return
  const { account, title: desc, createtime } = first
  const isSame = (entry: Entry) =>
    entry.account === account && dateText(entry.createtime) === dateText(createtime)
  const sum = news.filter(isSame)
  for (const entry of sum) see(world, id, `dividend ${entry.id}`)
  return {
    type: '_shop_warehouse',
    money: sumOf(sum).toFixed(2),
    ...{ avatar, nickname, pay_type: channelNumber(account), desc, createtime },
  }
}

/** What each store got on a day, the latest first. */
export function dividends(world: World, scheme: Scheme = 'dividend'): Dividend[] {
  const days = new Map<string, Entry[]>()
  for (const entry of world.ledger) {
    if (entry.kind !== scheme) continue
    const day = `${dateText(entry.createtime)} ${entry.user}`
    days.set(day, [...(days.get(day) ?? []), entry])
  }
  return [...days]
    .sort(([a], [b]) => b.localeCompare(a))
    .map(([, entries]) => {
      const { avatar, shopname } = ownStore(world, entries[0]!.user)!
      return { shop: { avatar, shopname }, money: sumOf(entries).toFixed(2) }
    })
}
