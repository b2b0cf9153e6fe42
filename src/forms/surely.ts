import { toast } from '@/platform/feedback'
import { isLost, isTurnedAway, ok, type Reply } from '@/platform/request'
import { wait } from '@/platform/wait'

/**
 * Has something done that may not be done twice, such as giving money away. Should the answer get lost, the records that
 * `look` brings tell what has come of it: nothing is sent again before that is known. What comes back is the server's
 * answer, or what was `found` where only the records say that it was done.
 */
export function surely<Record, Args extends unknown[], T>(
  look: () => Promise<Reply<Record>>,
  send: (...args: Args) => Promise<Reply<T>>,
  isDone: (before: Record, now: Record) => boolean,
) {
  /** How things stood before a try of which nothing is known yet. */
  let before: { data: Record } | undefined

  return async (...args: Args): Promise<{ msg: string; data?: T; found?: Record } | undefined> => {
    if (!before) {
      const there = await look()
      if (!ok(there)) return
      const reply = await send(...args)
      if (!isLost(reply)) return ok(reply, 4000) ? reply : undefined
      before = there
      // The server may still be at it.
      await wait(1000)
    }
    const now = await look()
    if (now.code !== 1) return toast('网络不给力，请重试，不会重复提交') as undefined
    const done = isDone(before.data, now.data)
    before = undefined
    if (done) return { msg: '', found: now.data }
    toast('网络不给力，刚才没有提交成功，请重试')
  }
}

/**
 * Was it granted? If not, `look` asks the records whether it is done all the same: the answer may have got lost, now or
 * when it was first tried, and what is done already is refused.
 */
export async function wasDone(asked: Promise<Reply<unknown>>, look: () => Promise<unknown>) {
  const reply = await asked
  if (isLost(reply)) await wait(1000)
  return (reply.code !== 1 && !isTurnedAway(reply) && Boolean(await look())) || ok(reply)
}
