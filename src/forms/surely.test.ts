/*
 * Plays a server that counts how often something was really done, while each tap brings a script
 * of what befalls its requests. `look` reports the count and `send` raises it, so a count that has
 * grown means done. The pause after a lost answer is mocked away.
 */
import { expect, test, vi } from 'vitest'
import type { Reply } from '@/platform/request'
import { surely } from './surely'

vi.mock('@/platform/wait', () => ({ wait: () => Promise.resolve() }))

const granted = <T>(data: T) => ({ code: 1, msg: '已提交', data, status: 200, told: false }) as Reply<T>
const refused = { code: 0, msg: '余额不足', status: 200, told: false } as Reply<never>
const lost = { msg: '', status: 0, told: false } as Reply<never>

/** Each tap is told by what happens to its requests, in their order. */
test.each([
  ['answered', [['sent', 'answered']], [1], ['已提交']],
  ['refused', [['refused'], ['sent', 'answered']], [0, 1], [undefined, '已提交']],
  ['done, and nobody heard of it', [['sent', 'lost']], [1], ['']],
  ['lost on the way', [['lost'], ['sent', 'answered']], [0, 1], [undefined, '已提交']],
  ['unknown until the network is back', [['sent', 'lost', 'offline'], []], [1, 1], [undefined, '']],
])('%s', async (_, taps, counts, told) => {
  let count = 0
  let events: string[] = []
  // An event is used up only when it is next in line, so the script also fixes the order.
  const happens = (event: string) => events[0] === event && Boolean(events.shift())
  const act = surely(
    async () => (happens('offline') ? lost : granted(count)),
    async () => {
      if (happens('refused')) return refused
      if (happens('sent')) count++
      return happens('lost') ? lost : granted(null)
    },
    (before, now) => now > before,
  )
  // One `act` serves all taps of a row, as it remembers an unsettled try: in the last row the
  // second tap only looks, finds 1 above 0 and sends nothing.
  for (const [index, tap] of taps.entries()) {
    events = [...tap]
    expect((await act())?.msg).toBe(told[index])
    expect(count).toBe(counts[index])
  }
})
