import type { World } from '..'
import type { BusinessLine, Period } from '../../../src/api/wallet'
import { now, timeText } from '../clock'
import { type Account, type Entry, type EntryKind, isGain } from './ledger'
import { payoutKinds } from './payouts'

/** Which business brings which earnings. */
const lines: Record<BusinessLine, EntryKind[]> = {
  0: ['income', 'tip'],
  1: ['data', ...payoutKinds],
  3: ['dividend'],
  4: ['partner', 'active'],
}

/** Where yuan arrive. */
const yuan: Account[] = ['money', 'wechat', 'alipay']

/** How much of a time text tells today, this month and ever apart. */
const precision: Record<Period, number> = { 0: 10, 1: 7, 2: 0 }

const within = (world: World, period: Period) => {
  const start = timeText(now(world)).slice(0, precision[period])
  return ({ createtime }: Entry) => timeText(createtime).startsWith(start)
}

/** What a person has earned with a line of business, or with all: the latest first. */
export function earnings(world: World, user: number, period: Period, line?: BusinessLine) {
  const kinds = line === undefined ? Object.values(lines).flat() : lines[line]
  return world.ledger
    .filter(entry => entry.user === user && yuan.includes(entry.account) && kinds.includes(entry.kind))
    .filter(within(world, period))
    .reverse()
}

/** The red packets that somebody got. */
export const redPackets = (world: World, user: number, period: Period) =>
  world.ledger
    .filter(entry => entry.user === user && entry.account === 'dz_redpacket' && isGain(entry))
    .filter(within(world, period))
    .reverse()
