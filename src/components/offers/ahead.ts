import { toLogin } from '@/corvex'
import { whileLoading } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { ok, type Reply } from '@/platform/request'
import { user } from '@/store/user'

/**
 * The link of an offer is asked for before anybody taps on it, so that it opens at once. `await find()` gives what was
 * answered: a tap that comes sooner waits for it, and one that got lost is asked for again. There is nothing for guests, who
 * are led to the login, for whoever has left the page meanwhile, and where it can't be had, which the user is told.
 */
export function useAhead<T>(ask: () => Promise<Reply<T>>) {
  const onTop = useOnTop()
  let asked = user.isLogin ? ask() : undefined

  return async function find() {
    if (!user.isLogin) return void toLogin()
    const known = await whileLoading('打开中', (asked ??= ask()))
    const reply = known.code === 1 ? known : await whileLoading('打开中', (asked = ask()))
    return onTop() && ok(reply) ? reply.data : undefined
  }
}
