import { type ShallowRef, shallowRef } from 'vue'
import type { Data, Endpoint, Send } from '@/api'
import { listen } from '@/platform/events'
import { call } from '@/platform/request'
import { storage } from '@/platform/storage'
import { answerKey } from '@/platform/wire'
import { sameUser } from '@/store/user'
import { type Fault, faultOf, unreached } from './load'

type Answer<T> = [figure: ShallowRef<T>, ask: () => Promise<boolean>, fault: ShallowRef<Fault | undefined>]

/**
 * A figure on a page, and how to ask for it anew. It begins with what the same question was answered at the last visit, or
 * with `first`. `read` takes it out of the answer, where it isn't all of that, and may find nothing there; asking tells
 * whether there was something, and `fault` why no answer came. What got lost is asked for again as soon as the server
 * answers anything.
 */
export function useAnswer<K extends Endpoint>(endpoint: K, send: Send<K>): Answer<Data<K> | undefined>
export function useAnswer<K extends Endpoint>(endpoint: K, send: Send<K>, first: Data<K>): Answer<Data<K>>
export function useAnswer<K extends Endpoint, T>(
  endpoint: K,
  send: Send<K>,
  first: T,
  read: (data: Data<K>) => T | undefined,
): Answer<T>
export function useAnswer<K extends Endpoint, T>(
  endpoint: K,
  send: Send<K>,
  first?: T,
  read = (data: Data<K>) => data as T | undefined,
): Answer<T | undefined> {
  const key = answerKey(endpoint, send)
  /** Where there is nothing to tell, some servers answer nothing at all. */
  const nothing = (Array.isArray(first) ? [] : {}) as Data<K>
  const figure = shallowRef(remembered() ?? first)

  /** What an earlier build has kept may be of another shape. */
  function remembered() {
    const known = storage.get(key) as Data<K> | undefined
    try {
      return known === undefined ? known : read(known)
    } catch {
      return undefined
    }
  }

  const fault = shallowRef<Fault>()
  listen('reached', () => void (fault.value === unreached && ask()))

  async function ask() {
    fault.value = undefined
    const isSame = sameUser()
    const reply = await call(endpoint, send)
    fault.value = reply.code === 1 ? undefined : faultOf(reply)
    // What one person was answered is nothing for the next.
    if (reply.code !== 1 || !isSame()) return false
    const news = read(reply.data ?? nothing)
    if (news === undefined) return false
    storage.set(key, reply.data)
    // What stays the same needn't be drawn again.
    if (JSON.stringify(news) !== JSON.stringify(figure.value)) figure.value = news
    return true
  }
  return [figure, ask, fault]
}
