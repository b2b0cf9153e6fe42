import type { WebSocket } from 'ws'
import type { Frame } from '../src/api/frames'
import { inTexts, switchesOf } from './switches'
import type { World } from './world'
import { beside } from './world/beside'
import { signedIn } from './world/people/sessions'

/** A phone at the gateway. Who holds it follows from the session that it was tied to. */
export interface Connection {
  id: string
  socket: WebSocket
  token: string
}

export const connectionsOf = beside(() => new Set<Connection>())

/** From now on the connection speaks for whoever holds the token. */
export function tie(world: World, id: string, token: string) {
  for (const connection of connectionsOf(world)) if (connection.id === id) connection.token = token
}

/**
 * Who hears what is said in a group, such as a live room: the logins, with the tabs in which they have joined and when. Not
 * connections: these come and go, and a phone that wakes up asks for its group before it is connected again.
 */
const groupsOf = beside(() => new Map<string, Map<string, Map<string, number>>>())

export function joinGroup(world: World, token: string, tab: string, group: string) {
  const groups = groupsOf(world)
  const logins = groups.get(group) ?? new Map<string, Map<string, number>>()
  const tabs = logins.get(token) ?? new Map<string, number>()
  groups.set(group, logins.set(token, tabs.set(tab, Date.now())))
}

/** What a login listens to. */
export const groupsWith = (world: World, token: string) =>
  [...groupsOf(world)].flatMap(([group, logins]) => (logins.has(token) ? group : []))

export function leaveGroup(world: World, token: string, tab: string, group: string) {
  const logins = groupsOf(world).get(group)
  const tabs = logins?.get(token)
  tabs?.delete(tab)
  if (!tabs?.size) logins?.delete(token)
}

/** How long a phone may take to be connected. */
const patience = 15_000

/** Who is in a group right now. */
export function membersOf(world: World, group: string) {
  const connected = new Set([...connectionsOf(world)].map(({ token }) => token))
  const logins = [...(groupsOf(world).get(group) ?? [])].filter(
    ([token, tabs]) => connected.has(token) || Date.now() - Math.max(...tabs.values()) < patience,
  )
  return new Set(logins.flatMap(([token]) => signedIn(world, token)?.id ?? []))
}

export const sendFrame = (world: World, { socket }: Connection, frame: Frame) =>
  socket.send(JSON.stringify(switchesOf(world).writesTexts ? inTexts(frame) : frame))

/** The phones of a person, of a group, or all. */
function phonesOf(world: World, who: number | { group: string } | 'all') {
  const phones = [...connectionsOf(world)]
  if (who === 'all') return phones
  const group = typeof who === 'object' && groupsOf(world).get(who.group)
  return phones.filter(({ token }) => {
    const id = signedIn(world, token)?.id
    return group ? id && group.has(token) : id === who
  })
}

export const isOnline = (world: World, user: number) => phonesOf(world, user).length > 0

/** Sends a frame and tells how many phones it reached. */
export function deliver(world: World, who: Parameters<typeof phonesOf>[1], frame: Frame) {
  const phones = phonesOf(world, who)
  for (const phone of phones) sendFrame(world, phone, frame)
  return phones.length
}
