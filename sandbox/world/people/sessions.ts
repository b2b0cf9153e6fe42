import { randomBytes } from 'node:crypto'
import type { World } from '..'
import { now } from '../clock'
import { digest, personById } from './people'

/** A login. The token itself is known to the phone alone. */
export interface Session {
  digest: string
  user: number
  createtime: number
}

/** Gives a new token; those given before stay valid. */
export function openSession(world: World, user: number) {
  const token = randomBytes(16).toString('hex')
  world.sessions.push({ digest: digest(token), user, createtime: now(world) })
  return token
}

export function signedIn(world: World, token: string) {
  if (!token) return
  const wanted = digest(token)
  const session = world.sessions.find(session => session.digest === wanted)
  return session && personById(world, session.user)
}

/** Ends all logins of a person but the one that the token belongs to. */
export function closeOthers(world: World, user: number, token: string) {
  const own = digest(token)
  world.sessions = world.sessions.filter(session => session.user !== user || session.digest === own)
}

export function closeSession(world: World, token: string) {
  const ended = digest(token)
  world.sessions = world.sessions.filter(session => session.digest !== ended)
}
