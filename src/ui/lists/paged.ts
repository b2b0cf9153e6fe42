import { reactive, ref, toRaw, watch } from 'vue'
import type { Paged } from '@/api'
import { listen } from '@/platform/events'
import { mapReply, ok, type Reply } from '@/platform/request'
import { faultOf, type Fault, sinceNow, unreached } from './load'

export interface PagedList<T> {
  items: T[]
  /** Missing until it is known. */
  total?: number
  /** `first` until the first page stands, `more` while there is more to ask for. */
  state: 'first' | 'more' | 'end' | 'failed'
  /** Why it failed. */
  fault?: Fault
  busy: boolean
  /** What stands there still answers an older question. */
  stale: boolean
  /** What tells a row from the others. */
  keyOf: (row: T) => unknown
  refresh: () => Promise<void>
  /** Every page that stands there as it is by now: whoever comes back finds their place. */
  renew: () => Promise<void>
  /** For when the question itself has changed. What was there stays until the answer comes, but not without one. */
  restart: () => Promise<void>
  more: () => Promise<void>
  /** A row stays although the server counts it elsewhere by now: those behind it have moved up. */
  noteGone: () => void
}

type Ask<T> = (page: number) => Promise<Reply<Paged<T>>>

type Page<T> = Partial<Paged<T>> & { data: T[] }

/** Where there are no rows, the answer may hold nothing of a page. How many there are is unknown where rows come alone. */
const pageOf = <T>(answer: Partial<Paged<T>> | T[]): Page<T> =>
  Array.isArray(answer)
    ? { data: answer, total: answer.length }
    : { ...(!answer.data?.length && { total: 0 }), ...answer, data: answer.data ?? [] }

/**
 * A list that the server hands out page by page. An answer to an older question is dropped, and a page that failed can
 * be asked for again; one that got lost is, once the server answers anything. So is one that comes after something was
 * done to the rows meanwhile, as when an order was cancelled. Rows may come and go: none stands there twice, and none is
 * left out. Those without an `id` need a key: `usePagedList(ask, row => row.order_no)`. `onVisit(list.renew)` asks anew
 * at every visit.
 */
export function usePagedList<T extends { id: unknown }>(ask: Ask<T>): PagedList<T>
export function usePagedList<T>(ask: Ask<T>, keyOf: (row: T) => unknown): PagedList<T>
export function usePagedList<T>(
  fetchPage: Ask<T>,
  keyOf: (row: T) => unknown = row => (row as { id: unknown }).id ?? row,
): PagedList<T> {
  const ask = (page: number) => mapReply(fetchPage(page), pageOf<T>)
  let question = 0
  let page = 0
  /** How many rows stood there when the last page had come. */
  let count = 0
  /** That page as a text, where the server names no last one. */
  let latest = ''

  /** A slow phone takes several times as long to read a long list through its proxies. */
  const plain = () => toRaw(list.items)

  /** Puts a page in its place. Where the server names no last one, that is the one that brings nothing new. */
  function put(next: number, adds: boolean, { data, total, current_page = next, last_page }: Page<T>) {
    const rows = next === 1 && !adds ? [] : plain()
    const text = last_page === undefined ? JSON.stringify(data) : ''
    // Some servers have one page to give, whatever they are asked for, and not all of them say so.
    const isOld = current_page < next || (rows.length > 0 && text !== '' && text === latest)
    latest = text
    if (!isOld) page = next
    const known = new Set(rows.map(keyOf))
    const fresh = isOld ? [] : data.filter(row => !known.has(keyOf(row)))
    list.items = [...rows, ...fresh]
    count = list.items.length
    list.total = total
    list.state =
      !isOld && (last_page === undefined ? fresh.length : current_page < last_page) ? 'more' : 'end'
  }

  async function load(next: number, adds = false) {
    const mine = ++question
    list.busy = true
    // What comes below them takes nothing back.
    const isChanged = sinceNow(() => adds || plain())
    const reply = await ask(next)
    if (mine !== question) return
    if (isChanged()) return load(next)
    list.busy = false
    if (reply.code !== 1) {
      list.state = 'failed'
      list.fault = faultOf(reply)
      if (list.stale) Object.assign(list, { items: [], stale: false })
      // An empty list says it in its place.
      if (list.items.length) ok(reply)
      return
    }
    put(next, adds, reply.data)
    list.stale = false
    list.fault = undefined
  }

  async function renew() {
    if (page < 2 || list.stale) return load(1)
    const mine = ++question
    list.busy = true
    const isChanged = sinceNow(plain)
    const replies = await Promise.all(Array.from({ length: page }, (_, index) => ask(index + 1)))
    if (mine !== question) return
    if (isChanged()) return renew()
    list.busy = false
    const lost = replies.find(({ code }) => code !== 1)
    if (lost) return void ok(lost)
    const pages = replies.flatMap(({ code, data }) => (code === 1 ? data : []))
    for (const [index, answer] of pages.entries()) put(index + 1, false, answer)
  }

  const list: PagedList<T> = reactive({
    items: [],
    total: undefined,
    state: 'first',
    busy: false,
    stale: false,
    keyOf,
    refresh: () => load(1),
    renew,
    restart: () => {
      page = count = 0
      list.stale = list.items.length > 0
      if (!list.stale) list.state = 'first'
      return load(1)
    },
    more: async () => {
      if (list.busy || list.state === 'end') return
      // Where rows were taken out, the ones behind them have moved up into the page before.
      await load(list.items.length < count ? page : page + 1, true)
    },
    noteGone: () => void count++,
  }) as PagedList<T>
  listen('reached', () => void (toRaw(list.fault) === unreached && list.more()))
  return list
}

/** The rows of a page, or of a list that comes whole; also where the answer holds nothing, as there are none. */
export const rowsOf = <T>(answer: T[] | { data?: T[] } | null) => pageOf<T>(answer ?? []).data

/** Rows that come all at once, as the only page of a list. */
export function asPage<T>(answer: T[] | { data: T[] }): Paged<T> {
  const data = rowsOf(answer)
  return { data, total: data.length, current_page: 1, last_page: 1, per_page: data.length }
}

/** For rows that come without a count: there may be more until a page brings nothing new. */
export const untilEmpty = <T>(page: number, asked: Promise<Reply<T[] | { data: T[] }>>) =>
  mapReply(asked, answer => ({ current_page: page, ...pageOf<T>(answer) }) as Paged<T>)

type Loads = Pick<PagedList<unknown>, 'state' | 'busy' | 'refresh' | 'renew'>

/**
 * Lists under tabs: each loads when it is first shown. `onVisit(() => refresh())` asks anew at every visit: what changes
 * on the way may move from one to another.
 */
export function useTabLists<List extends Loads>(lists: List[], first = 0) {
  const current = ref(first)
  watch(current, tab => lists[tab]?.state === 'first' && !lists[tab].busy && lists[tab].refresh(), {
    immediate: true,
  })
  /** Renews those that stand there already, and people keep their places. */
  const refresh = (some = lists) => Promise.all(some.map(list => list.state !== 'first' && list.renew()))
  return { current, lists, refresh }
}
