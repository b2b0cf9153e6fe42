import type { WebSocket } from 'ws'
import type { World } from './world'
import { beside } from './world/beside'
import { signedIn } from './world/sessions'

/** A phone at the gateway. Who holds it follows from the session that it was tied to. */
export interface Connection {
  id: string
  socket: WebSocket
  token: string
}

export interface Frame {
  type: string
  [field: string]: unknown
}

export const connectionsOf = beside(() => new Set<Connection>())

/** From now on the connection speaks for whoever holds the token. */
export function tie(world: World, id: string, token: string) {
  for (const connection of connectionsOf(world)) if (connection.id === id) connection.token = token
}

export const sendFrame = ({ socket }: Connection, frame: Frame) => socket.send(JSON.stringify(frame))

const phonesOf = (world: World, user: number) =>
  [...connectionsOf(world)].filter(({ token }) => signedIn(world, token)?.id === user)

export const isOnline = (world: World, user: number) => phonesOf(world, user).length > 0

/** Sends a frame to every phone of a person, or to all phones, and tells how many there were. */
export function deliver(world: World, user: number | 'all', frame: Frame) {
  const phones = user === 'all' ? [...connectionsOf(world)] : phonesOf(world, user)
  for (const phone of phones) sendFrame(phone, frame)
  return phones.length
}
