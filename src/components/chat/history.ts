import { shallowReactive } from 'vue'
import type { ChatFrame, Message } from '@/api/chat'
import { guid } from '@/corvex'
import type { KeptLine } from '@/platform/keptRecords'

/** A message as the page holds it. */
export interface Line extends KeptLine {
  /** What has to be uploaded first. Until then `url` leads to it on the phone. */
  file?: Blob
}

/** The number of a message that hasn't left the phone: no record can be of it. */
export const unsent = Number.MAX_SAFE_INTEGER

/** A message that has just been said. */
export const newLine = (frame: ChatFrame, since: number, more?: Pick<Line, 'state' | 'file'>): Line =>
  shallowReactive({ ...frame, key: guid(8), since, ...more })

export const isStored = (line: Line) => line.since === undefined

export const newestNumber = (lines: Line[]) => lines.findLast(isStored)?.id ?? 0

/** What makes two messages the same while their numbers can't tell. */
export const wordsOf = ({ form, message }: ChatFrame) => `${form.id}_${subjectOf(message)}`

function subjectOf({ type, content }: Message) {
  if (type === 'text' || type === 'emoj') return content.text.trim()
  if (type === 'img' || type === 'voice') return content.url
  // An answer that finds no questions may come without a list.
  return type + (type === 'end' ? content : [content ?? []].flat().map(({ id }) => id))
}

/** Of a message that was withdrawn the record only tells who had said it, and when. */
const isOf = (record: ChatFrame, line: Line) =>
  record.id > (line.since ?? unsent) &&
  (record.type === 'sys'
    ? record.form.id === line.form.id && record.createtime === line.createtime
    : wordsOf(record) === wordsOf(line))

/**
 * Puts records of the history among the lines. A line without a number takes over that of its record, all
 * others find their place by their numbers. What has no record yet stands behind them.
 */
export function merge(lines: Line[], records: ChatFrame[]) {
  const merged = [...lines]
  const stored = new Map(lines.filter(isStored).map(line => [line.id, line]))
  // Of equal ones the first has arrived first, and one that has failed most likely not at all.
  const hasFailed = ({ state }: Line) => Number(state === 'failed')
  const waiting = lines.filter(line => !isStored(line)).sort((a, b) => hasFailed(a) - hasFailed(b))
  const others: ChatFrame[] = []
  for (const record of [...records].sort((a, b) => a.id - b.id)) {
    const known = stored.get(record.id) ?? waiting.find(line => isOf(record, line))
    if (known) Object.assign(known, record, { since: undefined, state: undefined })
    else others.unshift(record)
  }
  // The server may have heard two people in another order than each of them.
  const inOrder = merged.filter(isStored).sort((a, b) => b.id - a.id)
  for (const [index, line] of merged.entries()) if (isStored(line)) merged[index] = inOrder.pop()!
  // Lines and records both go back in time, so one walk finds all places.
  let place = merged.length
  const isBefore = (line: Line, { id }: ChatFrame) => isStored(line) && line.id < id
  for (const record of others) {
    while (place && !isBefore(merged[place - 1]!, record)) place--
    merged.splice(place, 0, shallowReactive({ ...record, key: record.id }))
  }
  return merged
}
