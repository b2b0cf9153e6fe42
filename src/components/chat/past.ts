import { ref } from 'vue'
import type { ChatFrame } from '@/api/chat'
import { call } from '@/platform/request'
import type { Peer } from '@/store/chat'
import { rowsOf } from '@/ui/lists/paged'
import { isStored, newestNumber } from './history'
import type { Lines } from './lines'

/** Brings what the server keeps of a conversation, page by page. `isMe` tells whether the same person still asks. */
export function openPast(peer: Peer, lines: Lines, isMe: () => boolean, taken: () => void) {
  const loading = ref(false)
  /** There are older messages on the server. */
  const more = ref(true)
  let isKnown = false
  let pageSize = 20

  /**
   * Takes in the history from a page on, until it meets what is known. Where one page is missing none counts: nobody
   * would ask for it again.
   */
  async function load(page: number, known: number) {
    const records: ChatFrame[] = []
    for (; ; page++) {
      const { code, data } = await call('POST /corvex/chat/history', { to_id: peer.user_id, page })
      if (code !== 1 || !isMe()) return false
      const rows = rowsOf(data)
      // Some servers have one page to give, whatever they are asked for, and name no last one.
      const isOld = rows.every(row => records.some(({ id }) => id === row.id))
      records.push(...rows)
      const isLast = isOld || data.current_page >= data.last_page
      if (isLast) more.value = false
      else pageSize = rows.length
      if (isLast || Math.min(...rows.map(({ id }) => id)) <= known) break
    }
    lines.take(records)
    isKnown = true
    taken()
    return true
  }

  /** Takes in what is new. */
  async function refresh() {
    if (isKnown) return load(1, newestNumber(lines.all) || Infinity)
    loading.value = true
    const isThere = await load(1, Infinity)
    loading.value = false
    return isThere
  }

  /** Takes in older messages. Where they begin follows from how many stand here. */
  async function older() {
    if (loading.value || !more.value) return
    if (!isKnown) return void refresh()
    loading.value = true
    const known = lines.all.filter(line => !line.state)
    const oldest = known.find(isStored)?.id ?? Infinity
    await load(Math.floor(known.length / pageSize) + 1, oldest - 1)
    loading.value = false
  }

  return { loading, more, refresh, older, isKnown: () => isKnown }
}

export type Past = ReturnType<typeof openPast>
