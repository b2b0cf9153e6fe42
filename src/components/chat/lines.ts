import { shallowReactive, shallowRef } from 'vue'
import type { ChatFrame } from '@/api/chat'
import { storage } from '@/platform/storage'
import { messagesKey } from '@/store/chat'
import { merge, newestNumber, type Line } from './history'
import { keepFiles } from './unsent'

/** What was said in a conversation: all of it, what is drawn of it, and what the phone keeps. */
export function openLines(peer: number) {
  const cache = messagesKey(peer)
  let all = (storage.get(cache) ?? []).map((line): Line => shallowReactive(line))
  for (const line of all) if (line.state) line.state = 'failed'
  /** What was said last time stands here until the server has answered. */
  let remembered = new Set(all.filter(line => !line.state))

  const drawn = shallowRef([...all])
  let drawing: ReturnType<typeof setTimeout> | undefined
  let time = 0
  function draw() {
    clearTimeout(drawing)
    drawing = undefined
    time = performance.now()
    drawn.value = [...all]
  }

  return {
    drawn,
    draw,
    /** However fast they come, ten times a second is as much as anybody sees. */
    drawSoon: () => void (drawing ??= setTimeout(draw, Math.max(0, time + 100 - performance.now()))),

    get all(): Line[] {
      return all
    },
    add: (...lines: Line[]) => void all.push(...lines),
    drop: (line: Line) => void (all = all.filter(other => other !== line)),

    /** Takes in what the server has of it. */
    take(records: ChatFrame[]) {
      all = merge(
        all.filter(line => !remembered.has(line)),
        records,
      )
      remembered = new Set()
    },

    /** A message that hasn't left is never forgotten. Nor is it taken for what is there by now, such as the same words. */
    keep() {
      const newest = newestNumber(all)
      for (const line of all) if (line.state === 'failed') line.since = Math.max(line.since!, newest)
      const kept = all.filter(line => !line.file)
      const latest = kept.filter((line, index) => line.state || index >= kept.length - 20)
      if (latest.length > 1 || latest[0]?.state) storage.set(cache, latest)
      else storage.remove(cache)
      keepFiles(peer, all)
    },
  }
}

export type Lines = ReturnType<typeof openLines>
