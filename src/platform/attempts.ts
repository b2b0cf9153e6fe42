import { now } from './clock'
import { storage } from './storage'

// An answer may get lost when all has been done already, and whoever then tries again must not pay or order twice. So an
// attempt keeps its name until its end is known, whatever becomes of the page or the login.

const key = 'corvex:attempts'

const attempts = () => Object.entries(storage.get(key) ?? {}).filter(([, { end }]) => end > now())

/** The name of an attempt at one of these things of which nobody knows what came. */
export const openAttempt = (things: string[]) => attempts().find(([thing]) => things.includes(thing))?.[1].id

/** Keeps the name for so many minutes from now on; without a name, the end is known. */
export function noteAttempt(things: string[], id?: string, minutes = 10) {
  const others = attempts().filter(([thing]) => !things.includes(thing))
  const mine = id ? things.map(thing => [thing, { id, end: now() + minutes * 60_000 }]) : []
  storage.set(key, Object.fromEntries([...others, ...mine]))
}
