import type { WebSocket } from 'ws'
import type { Frame } from '../src/api/frames'
import type { World } from './world'
import { beside } from './world/beside'
import { signedIn } from './world/people/sessions'

/** A phone at the gateway. Who holds it follows from the session that it was tied to. */
export interface Connection {
  id: string
  socket: WebSocket
  token: string
  /** What it listens to besides: live rooms. */
  groups: Set<string>
}

export const connectionsOf = beside(() => new Set<Connection>())

/** From now on the connection speaks for whoever holds the token. */
export function tie(world: World, id: string, token: string) {
  for (const connection of connectionsOf(world)) if (connection.id === id) connection.token = token
}

/** Lets the phones of a login hear what is said in a group, or no longer. */
export function joinGroup(world: World, token: string, group: string, joins = true) {
  for (const connection of connectionsOf(world))
    if (token && connection.token === token) connection.groups[joins ? 'add' : 'delete'](group)
}

export const sendFrame = ({ socket }: Connection, frame: Frame) => socket.send(JSON.stringify(frame))

/** The phones of a person, of a group, or all. */
function phonesOf(world: World, who: number | { group: string } | 'all') {
  const phones = [...connectionsOf(world)]
  if (who === 'all') return phones
  return phones.filter(({ token, groups }) =>
    typeof who === 'number' ? signedIn(world, token)?.id === who : groups.has(who.group),
  )
}

export const isOnline = (world: World, user: number) => phonesOf(world, user).length > 0

/** Sends a frame and tells how many phones it reached. */
export function deliver(world: World, who: Parameters<typeof phonesOf>[1], frame: Frame) {
  const phones = phonesOf(world, who)
  for (const phone of phones) sendFrame(phone, frame)
  return phones.length
}
