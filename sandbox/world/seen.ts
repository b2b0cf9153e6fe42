import type { World } from '.'
import { demo } from './people/demo'

/** Something that a person has been told and needn't be told again, such as "bonus 100321". */
export interface Seen {
  user: number
  what: string
}

export const hasSeen = (world: World, user: number, what: string) =>
  world.seen.some(seen => seen.user === user && seen.what === what)

export function see(world: World, user: number, what: string) {
  if (!hasSeen(world, user, what)) world.seen.push({ user, what })
}

/** What isn't news any more when the world begins. */
export const seedSeen = (world: World): Seen[] => [
  ...world.people.map(({ id, level_id }) => ({ user: id, what: `level ${level_id}` })),
  ...world.messages.map(({ id, to }) => ({ user: to, what: `message ${id}` })),
  ...world.announcements.map(({ id }) => ({ user: demo.member, what: `announcement ${id}` })),
]
