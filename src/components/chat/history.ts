import { shallowReactive } from 'vue'
import type { ChatFrame } from '@/api/chat'
import { guid } from '@/corvex'

/** A message as the page holds it. */
export interface Line extends ChatFrame {
  /** Stays the same when the server's number takes the place of the page's own. */
  key: number | string
  /** Until the history has given the message its number: the newest number known when it appeared. */
  since?: number
  state?: 'sending' | 'failed'
  /** What has to be uploaded first. Until then `url` leads to it on the phone. */
  file?: Blob
}

/** A message that has just been said after another. */
export const newLine = (frame: ChatFrame, after?: Line, more?: Pick<Line, 'state' | 'file'>): Line =>
  shallowReactive({ ...frame, key: guid(8), since: after?.since ?? after?.id ?? 0, ...more })

export const isStored = (line: Line) => line.since === undefined

export const newestNumber = (lines: Line[]) => lines.findLast(isStored)?.id ?? 0

/** What makes two messages the same while their numbers can't tell. */
export const wordsOf = ({ form, message: { type, content } }: ChatFrame) =>
  [
    form.id,
    type === 'text' ? content.text.trim() : 'url' in content ? content.url : `${type}${content.id}`,
  ].join('_')

/**
 * Puts records of the history among the lines. Known ones stay where they are; a line without a number takes over that
 * of its record; all others find their place by their numbers.
 */
export function merge(lines: Line[], records: ChatFrame[]) {
  const merged = [...lines]
  const stored = new Map(lines.filter(isStored).map(line => [line.id, line]))
  const waiting = lines.filter(line => !isStored(line))
  const others: ChatFrame[] = []
  for (const record of records.toSorted((a, b) => b.id - a.id)) {
    const known =
      stored.get(record.id) ??
      waiting.findLast(line => record.id > (line.since ?? Infinity) && wordsOf(line) === wordsOf(record))
    if (known) Object.assign(known, record, { since: undefined, state: undefined })
    else others.push(record)
  }
  // Lines and records both go back in time, so one walk finds all places.
  let place = merged.length
  const isBefore = (line: Line, { id }: ChatFrame) => isStored(line) && line.id < id
  for (const record of others) {
    while (place && !isBefore(merged[place - 1]!, record)) place--
    merged.splice(place, 0, shallowReactive({ ...record, key: record.id }))
  }
  return merged
}
