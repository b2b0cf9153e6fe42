import { reactive } from 'vue'
import type { Paged } from '@/api'
import { ok, type Reply } from '@/platform/request'

export interface PagedList<T> {
  items: T[]
  total: number
  /** `first` until the first page stands, `more` while there is more to ask for. */
  state: 'first' | 'more' | 'end' | 'failed'
  busy: boolean
  refresh: () => Promise<void>
  more: () => Promise<void>
}

/**
 * A list that the server hands out page by page. An answer to an older question is dropped, and a page that failed can
 * be asked for again.
 */
export function usePagedList<T>(ask: (page: number) => Promise<Reply<Paged<T>>>): PagedList<T> {
  let question = 0
  let page = 0

  async function load(next: number) {
    const mine = ++question
    list.busy = true
    const reply = await ask(next)
    if (mine !== question) return
    list.busy = false
    if (!ok(reply)) {
      list.state = 'failed'
      return
    }
    const { data, total, current_page, last_page } = reply.data
    page = next
    list.items = next === 1 ? data : [...list.items, ...data]
    list.total = total
    list.state = current_page < last_page ? 'more' : 'end'
  }

  const list: PagedList<T> = reactive({
    items: [],
    total: 0,
    state: 'first',
    busy: false,
    refresh: () => load(1),
    more: async () => {
      if (!list.busy && list.state !== 'end') await load(page + 1)
    },
  }) as PagedList<T>
  return list
}
