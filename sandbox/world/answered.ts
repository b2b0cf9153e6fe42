import { createCipheriv, createDecipheriv, createHash } from 'node:crypto'
import { gunzipSync, gzipSync } from 'node:zlib'
import type { World } from '.'
import { Outcome } from '../outcome'
import { now } from './clock'

/** What was answered to a POST, which may hold somebody's new login: only the same question opens it. */
export interface Answered {
  name: string
  sealed: string
  createtime: number
}

/** How long the same question may come again, in seconds. */
const patience = 600
/** Longer answers are lists and pictures: whoever has only looked may look again. */
const longest = 20_000

const hash = (words: string | Buffer) => createHash('sha256').update(words).digest()

/** Each key seals a single answer. */
const lock = (key: Buffer) => ['aes-256-ctr', key, Buffer.alloc(16)] as const

const seal = (key: Buffer, outcome: Outcome) =>
  createCipheriv(...lock(key))
    .update(gzipSync(JSON.stringify(outcome)))
    .toString('base64')

function unseal(key: Buffer, sealed: string) {
  const text = gunzipSync(createDecipheriv(...lock(key)).update(sealed, 'base64')).toString()
  const { code, msg, data, status, more } = JSON.parse(text) as Outcome
  return new Outcome(code, msg, data, status, more)
}

/**
 * Does something the first time that it is asked for, and answers the same from then on. `question` is all that makes it
 * the same: its name, who asks, and for what.
 */
export function answerOnce(world: World, question: unknown[], act: () => Outcome) {
  const key = hash(JSON.stringify(question))
  const name = hash(key).toString('hex')
  world.answered = world.answered.filter(({ createtime }) => createtime > now(world) - patience)
  const earlier = world.answered.find(answer => answer.name === name)
  if (earlier) return unseal(key, earlier.sealed)
  const outcome = act()
  // Who was turned away, or met with a fault, has got nothing that would have to stay.
  if (outcome.status !== 200) return outcome
  const sealed = seal(key, outcome)
  if (sealed.length < longest) world.answered.push({ name, sealed, createtime: now(world) })
  return outcome
}
