import type { Seeds } from '..'
import { day, nextId, now } from '../clock'
import { releasePackets } from './incomes'
import type { LinkedPacket } from './links'

export interface PacketsRecords {
  linkedPackets: LinkedPacket[]
  /** Until when red packets have been turned into vouchers. */
  released: number
}

const linked = { fu2026: '8.88', fuqi2026: '6.66', fenxiang: '' }

export const packets: Seeds<PacketsRecords> = {
  linkedPackets: world =>
    Object.entries(linked).map(([code, amount]) => ({ id: nextId(world), code, amount, taker: 0 })),
  released: world => {
    world.released = now(world) - Math.round(3.05 * day)
    releasePackets(world)
    return world.released
  },
}
