import { type ShallowRef, shallowRef } from 'vue'
import type { Data, Endpoint, Send } from '@/api'
import type { Winner } from '@/api/home'
import { call } from '@/platform/request'
import { storage } from '@/platform/storage'

/**
 * A figure of a home page, and how to ask for it anew. It begins as it was at the last visit. `read` may find nothing in
 * an answer; asking tells whether there was something.
 */
export function useAnswer<K extends Endpoint, T>(
  endpoint: K,
  send: Send<K>,
  first: T,
  read: (data: Data<K>) => T | undefined,
): [figure: ShallowRef<T>, ask: () => Promise<boolean>] {
  const key = `corvex:home ${endpoint}`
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

/** The goods that merchants work with. */
export const useTools = () =>
  useAnswer('GET /corvex/page/businessGoods', { ids: '3630,3632,3633' }, [], goods => goods)

/** A ticker has twelve rows at least: the first one fills it up. */
export const fillUp = (rows: Winner[]) =>
  rows.length ? [...rows, ...Array<Winner>(Math.max(0, 12 - rows.length)).fill(rows[0]!)] : undefined

export const useWinners = () => useAnswer('GET /index/getDovenaList', {}, [], fillUp)
