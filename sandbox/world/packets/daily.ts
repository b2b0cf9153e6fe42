import type { World } from '..'
import type { ClaimTab } from '../../../src/api/packets'
import { refuse } from '../../outcome'
import { dateText, now } from '../clock'
import { merchantOf } from '../merchants/merchants'
import { wantedAccount } from '../money/channels'
import { book } from '../money/ledger'
import type { Person } from '../people/people'

const titles: Record<ClaimTab, string> = { user: '消费红包领取', shop: '商户红包领取' }

/** Claims the red packet of the day. Whoever has it already is told the same amount again. */
export function claim(world: World, person: Person, packet: ClaimTab) {
  if (packet === 'shop' && !merchantOf(world, person.id)) refuse('商家入驻后，每天都能领取商户红包')
  const ref = `${packet} ${dateText(now(world))}`
  const known = world.ledger.find(
    entry => entry.user === person.id && entry.kind === 'daily' && entry.ref === ref,
  )
  return (
    known ??
    book(world, {
      user: person.id,
      account: wantedAccount(person),
      amount: amountOf(person, packet, now(world)),
      kind: 'daily',
      title: titles[packet],
      ref,
    })
  )
}

/** What the red packet of the day holds: it differs from day to day, and is more for members. */
export function amountOf({ id, level_id }: Person, packet: ClaimTab, time: number) {
  const luck = ((Date.parse(dateText(time)) / 86_400_000) * 37 + id * 53) % 97
  return ((0.36 + luck / 60) * level_id * (packet === 'shop' ? 2 : 1)).toFixed(2)
}

/** What a person has claimed of one kind, the latest first. */
export const claims = (world: World, user: number, packet: ClaimTab) =>
  world.ledger
    .filter(entry => entry.user === user && entry.kind === 'daily' && entry.ref.startsWith(`${packet} `))
    .sort((a, b) => b.createtime - a.createtime)
