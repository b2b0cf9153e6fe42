import { reactive } from 'vue'
import type { Paged } from '@/api'
import { ok, type Reply } from '@/platform/request'

export interface PagedList<T> {
  items: T[]
  total: number
  /** `first` until the first page stands, `more` while there is more to ask for. */
  state: 'first' | 'more' | 'end' | 'failed'
  busy: boolean
  /** What stands there still answers an older question. */
  stale: boolean
  refresh: () => Promise<void>
  /** For when the question itself has changed. What was there stays until the answer comes, but not without one. */
  restart: () => Promise<void>
  more: () => Promise<void>
}

/**
 * A list that the server hands out page by page. An answer to an older question is dropped, and a page that failed can
 * be asked for again. Rows may come and go meanwhile: none stands there twice, and none is left out.
 */
export function usePagedList<T extends { id?: unknown }>(
  ask: (page: number) => Promise<Reply<Paged<T>>>,
): PagedList<T> {
  let question = 0
  let page = 0
  /** How many rows stood there when the last page had come. */
  let count = 0

  async function load(next: number) {
    const mine = ++question
    list.busy = true
    const reply = await ask(next)
    if (mine !== question) return
    list.busy = false
    if (!ok(reply)) {
      list.state = 'failed'
      if (list.stale) list.items = []
      return
    }
    const { data, total, current_page, last_page } = reply.data
    page = next
    const known = new Set(next === 1 ? [] : list.items.map(({ id }) => id))
    list.items =
      next === 1 ? data : [...list.items, ...data.filter(({ id }) => id === undefined || !known.has(id))]
    count = list.items.length
    list.stale = false
    list.total = total
    list.state = current_page < last_page ? 'more' : 'end'
  }

  const list: PagedList<T> = reactive({
    items: [],
    total: 0,
    state: 'first',
    busy: false,
    stale: false,
    refresh: () => load(1),
    restart: () => {
      page = count = 0
      list.stale = list.items.length > 0
      if (!list.stale) list.state = 'first'
      return load(1)
    },
    more: async () => {
      if (list.busy || list.state === 'end') return
      // Where rows were taken out, the ones behind them have moved up into the page before.
      await load(list.items.length < count ? page : page + 1)
    },
  }) as PagedList<T>
  return list
}
