import { type ShallowRef, shallowRef } from 'vue'
import type { Data, Endpoint, Send } from '@/api'
import { call } from '@/platform/request'
import { storage } from '@/platform/storage'

/**
 * A figure on a page, and how to ask for it anew. It begins as it was at the last visit. `read` may find nothing in
 * an answer; asking tells whether there was something.
 */
export function useAnswer<K extends Endpoint, T>(
  endpoint: K,
  send: Send<K>,
  first: T,
  read: (data: Data<K>) => T | undefined,
): [figure: ShallowRef<T>, ask: () => Promise<boolean>] {
  const key = `corvex:answer ${endpoint}`
  const figure = shallowRef(storage.get<T>(key) ?? first)

  async function ask() {
    const { code, data } = await call(endpoint, send)
    const news = code === 1 ? read(data) : undefined
    if (news === undefined) return false
    // What stays the same needn't be drawn again.
    if (JSON.stringify(news) !== JSON.stringify(figure.value)) storage.set(key, (figure.value = news))
    return true
  }
  return [figure, ask]
}
