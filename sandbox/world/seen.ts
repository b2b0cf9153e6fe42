import type { World } from '.'
import { isPayout } from './money/payouts'
import { demo } from './people/demo'

/** Records that people are told of once, each by its number. */
type Told = 'announcement' | 'bonus' | 'dividend' | 'level' | 'message' | 'payout' | 'survey'

/** Something that a person has been told and needn't be told again, such as "bonus 100321". */
export interface Seen {
  user: number
  what: `${Told} ${number}`
}

export const hasSeen = (world: World, user: number, what: Seen['what']) =>
  world.seen.some(seen => seen.user === user && seen.what === what)

export function see(world: World, user: number, what: Seen['what']) {
  if (!hasSeen(world, user, what)) world.seen.push({ user, what })
}

/** What isn't news any more when the world begins. */
export const seedSeen = (world: World): Seen[] => [
  ...world.people.map(({ id, level_id }): Seen => ({ user: id, what: `level ${level_id}` })),
  ...world.messages.map(({ id, to }): Seen => ({ user: to, what: `message ${id}` })),
  ...world.announcements.map(({ id }): Seen => ({ user: demo.member, what: `announcement ${id}` })),
  ...world.ledger
    .filter(({ kind }) => kind === 'dividend')
    .map(({ id, user }): Seen => ({ user, what: `dividend ${id}` })),
  ...world.ledger.filter(isPayout).map(({ id, user }): Seen => ({ user, what: `payout ${id}` })),
]
