import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { openChannel, type Outcome } from './channel'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

function open(outcomes: Outcome[]) {
  const tried: string[] = []
  const tell = { sent: vi.fn(), lost: vi.fn(), refused: vi.fn() }
  const channel = openChannel(async ({ name }) => {
    tried.push(name)
    return Promise.resolve(outcomes.shift() ?? 'sent')
  }, tell)
  const send = (...names: string[]) => names.forEach(name => channel.send({ name, file: new Blob() }))
  return { ...channel, send, tried, tell }
}

test('files leave in order, what got lost goes first, and only the newest list', async () => {
  const { send, tried, tell } = open(['sent', 'lost'])
  send('a-0.m4s', 'a-1.m4s', 'a.m3u8', 'a-2.m4s', 'a.m3u8')
  await vi.advanceTimersByTimeAsync(1000)
  expect(tried).toEqual(['a-0.m4s', 'a-1.m4s', 'a-1.m4s', 'a-2.m4s', 'a.m3u8'])
  expect(tell.sent).toHaveBeenCalledTimes(3)
})

test('after a long silence viewers get what is new, with what it needs', async () => {
  const { send, tried } = open(Array.from({ length: 25 }, () => 'lost'))
  send('a-0.m4s', 'a-1.m4s')
  await vi.advanceTimersByTimeAsync(24_000)
  send('a-2.m4s')
  await vi.advanceTimersByTimeAsync(2000)
  expect(tried.slice(25)).toEqual(['a-0.m4s', 'a-2.m4s'])
})

test('a server that refuses is not asked again', async () => {
  const { send, tried, tell } = open(['refused'])
  send('a-0.m4s', 'a-1.m4s')
  await vi.advanceTimersByTimeAsync(5000)
  send('a-2.m4s')
  await vi.advanceTimersByTimeAsync(5000)
  expect([tried, tell.refused.mock.calls.length]).toEqual([['a-0.m4s'], 1])
})
