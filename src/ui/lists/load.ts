import { shallowReactive, watch } from 'vue'
import { listen } from '@/platform/events'
import { onVisit, usePage } from '@/platform/page'
import type { Refused, Reply } from '@/platform/request'
import { user } from '@/store/user'

/** Why there is nothing to show. Another try is worth it where no answer came, or once something else was done first. */
export interface Fault {
  text: string
  again: boolean
  /** The server said nothing that counts. */ lost?: boolean
  /** It is there for whoever signs in. */ login?: boolean
}

export const unreached: Fault = { text: '网络不给力', again: true, lost: true }

/** Tells a refusal, which has its reason, from a server that wasn't reached. */
export const faultOf = ({ code, status, msg }: Refused): Fault =>
  code === undefined && status !== 401 && status !== 402
    ? status
      ? { text: '服务器开小差了', again: true, lost: true }
      : unreached
    : { text: msg || '暂时无法查看', again: code === 4001, ...(status === 401 && { login: true }) }

export interface Load<T> {
  data?: T
  /** Set only where nothing stands there. */
  fault?: Fault
  load: () => Promise<void>
}

/** Tells later whether something was done to this: an answer that was on its way meanwhile may be older. */
export function sinceNow(data: () => unknown) {
  const before = JSON.stringify(data())
  return () => JSON.stringify(data()) !== before
}

/**
 * What a page asks for when it opens, or at every visit. An answer to an older question is dropped, and one that comes
 * after something was changed on the page, as by a like, is asked for again. What stands there stays until a new one.
 * What got lost is asked for again as soon as the server answers anything. With `waits`, the page says when:
 * `useInvited(report.load)` asks to sign in first.
 */
export function useLoad<T>(ask: () => Promise<Reply<T>>, { everyVisit = false, waits = false } = {}) {
  let question = 0
  const state: Load<T> = shallowReactive({
    data: undefined,
    fault: undefined,
    async load() {
      const mine = ++question
      state.fault = undefined
      const isChanged = sinceNow(() => state.data)
      const reply = await ask()
      if (mine !== question) return
      if (isChanged()) return state.load()
      if (reply.code === 1) state.data = reply.data
      else if (state.data === undefined) state.fault = faultOf(reply)
    },
  })
  listen('reached', () => void (state.fault === unreached && state.load()))
  if (everyVisit) {
    // The first visit needn't wait until the page has been drawn, but for what else the page knows.
    let isFirst = true
    void Promise.resolve().then(state.load)
    onVisit(() => {
      if (!isFirst) void state.load()
      isFirst = false
    })
  } else if (!waits) void state.load()
  return state
}

/** For pages that guests see, too: whoever signs in on the way finds their place again, and what is theirs. */
export function renewWithLogin(load: () => unknown) {
  usePage().renews = true
  watch(() => user.id, load)
}
