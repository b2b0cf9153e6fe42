import { del, delMany, get, keys, set } from 'idb-keyval'
import { shallowReactive, watch } from 'vue'
import type { Message } from '@/api/chat'
import { user } from '@/store/user'
import type { Line } from './history'

// Pictures and voices that haven't been sent wait here for another try, across restarts, for as long as the login lasts.

const mark = 'crvxchat:unsent '
const keyOf = (peer: number) => `${mark}${user.id} ${peer}`
const note = (error: unknown) => console.warn('unsent', error)

export function keepFiles(peer: number, lines: Line[]) {
  const waiting = lines.filter(line => line.file).map(line => ({ ...line }))
  ;(waiting.length ? set(keyOf(peer), waiting) : del(keyOf(peer))).catch(note)
}

export async function keptFiles(peer: number) {
  const lines = (await get<Line[]>(keyOf(peer)).catch(note)) ?? []
  return lines.map(line => {
    const content = { ...(line.message.content as object), url: URL.createObjectURL(line.file!) }
    return shallowReactive<Line>({
      ...line,
      state: 'failed',
      message: { ...line.message, content } as Message,
    })
  })
}

// Runs with the app, not with the first conversation: whose login ends may have opened none since the start.
async function forgetOthers() {
  const names = (await keys<string>()).filter(name => name.startsWith(mark))
  await delMany(names.filter(name => !name.startsWith(`${mark}${user.id} `)))
}
watch(
  () => user.id,
  () => forgetOthers().catch(note),
  { immediate: true },
)
