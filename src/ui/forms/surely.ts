import type { Data, Endpoint, Send } from '@/api'
import { noteAttempt, openAttempt } from '@/platform/attempts'
import { feedback, toast } from '@/platform/feedback'
import { md5 } from '@/platform/md5'
import { call, isLost, isTurnedAway, ok, type Reply } from '@/platform/request'
import { wait } from '@/platform/wait'
import { user } from '@/store/user'

/** The number of the newest record: it grows with each one. */
export const newest = (records: { id: number }[]) => Math.max(0, ...records.map(({ id }) => id))

export interface Done<T> {
  msg: string
  /** What the server has answered. */
  data?: T
  /** What the records have told, where no answer came. */
  found?: number
  /** An earlier try has done it, perhaps with something else beside it: nothing was sent this time. */
  before?: true
}

/** Whoever closes a page and opens it again waits for the answer that is on its way. */
const running = new Map<string, Promise<unknown>>()

/**
 * Has something done that may not be done twice, such as giving money away. `look` brings a figure from the records that
 * grows with this deed and nothing else, such as the number of the newest record of this amount. Should the answer get
 * lost, nothing is sent again before that tells what has come of it, also after a reload. With other fields it is another
 * deed; what is sent `beside` them makes no difference.
 */
export function surely<K extends Endpoint>(
  endpoint: K,
  fields: Partial<Send<K>>,
  look: () => Promise<Reply<number>>,
  beside?: Partial<Send<K>>,
) {
  // What is kept of it outlives the login, and is nobody else's business.
  const name = md5(JSON.stringify([user.id, endpoint, fields]))

  function settle(found: number) {
    noteAttempt([name])
    return { msg: '', found }
  }

  async function act(): Promise<Done<Data<K>> | undefined> {
    const there = await look()
    if (!ok(there)) return
    const before = Number(openAttempt([name]) ?? there.data)
    if (there.data > before) return { ...settle(there.data), before: true as const }
    noteAttempt([name], String(before), 60)
    const reply = await call(endpoint, { ...fields, ...beside } as Send<K>)
    if (!isLost(reply)) {
      noteAttempt([name])
      return ok(reply, 4000) ? reply : undefined
    }
    // The server may still be at it.
    await wait(1000)
    const now = await look()
    if (now.code !== 1) return toast('网络不给力，请重试，不会重复提交') as undefined
    if (now.data > before) return settle(now.data)
    toast('网络不给力，刚才没有提交成功，请重试')
  }

  const begun = running.get(name) as ReturnType<typeof act> | undefined
  if (begun) return begun.then(done => done && { ...done, before: true as const })
  const asked = act().finally(() => running.delete(name))
  running.set(name, asked)
  return asked
}

/**
 * Was it granted? If not, `look` asks the records whether it is done all the same: the answer may have got lost, now or
 * when it was first tried, and what is done already is refused.
 */
export async function wasDone(asked: Promise<Reply<unknown>>, look: () => Promise<unknown>) {
  const reply = await asked
  if (isLost(reply)) await wait(1000)
  if (reply.code === 1 || isTurnedAway(reply) || !(await look())) {
    // Whoever has read it long before the mask goes would take that for a yes.
    if (isLost(reply) && !feedback.toast) reply.told = false
    return ok(reply)
  }
  // Whoever reads that the server is in trouble would try again.
  if (reply.told) feedback.toast = undefined
  return true
}
