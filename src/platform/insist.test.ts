/*
 * Runs `insist` on a fake clock with an `ask` that only counts, so each call is tied to its ms.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { insist } from './insist'

afterEach(() => vi.useRealTimers())

test('asks later and later, and once when the network is back', () => {
  vi.useFakeTimers()
  const ask = vi.fn()
  const { note, end } = insist(ask)
  const asked = (time: number) => {
    vi.advanceTimersByTime(time)
    return ask.mock.calls.length
  }
  note(false)
  expect([asked(2999), asked(1)]).toEqual([0, 1])
  // The pause has doubled to 6000, so 3000 bring nothing yet.
  note(false)
  expect(asked(3000)).toBe(1)
  dispatchEvent(new Event('online'))
  expect([asked(0), asked(60_000)]).toEqual([2, 2])
  note(true)
  note(false)
  end()
  dispatchEvent(new Event('online'))
  expect(asked(60_000)).toBe(2)
})
