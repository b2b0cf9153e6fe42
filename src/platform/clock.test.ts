import { expect, test, vi } from 'vitest'
import { heedClock, now } from './clock'

test('the time is that of the server as soon as it answers, whatever somebody does to the phone’s', () => {
  const start = Date.parse('2026-03-05T08:00:00.900Z')
  vi.useFakeTimers({ now: start })
  let server = start
  function answer(took: number) {
    const asked = Date.now()
    vi.advanceTimersByTime(took)
    server += took
    heedClock(new Date(server).toUTCString(), asked)
    return Math.abs(now() - server)
  }
  expect(answer(200)).toBe(0)
  for (const error of [2 * 86_400_000, -600_000, 0]) {
    vi.setSystemTime(server + error)
    expect(answer(200)).toBeLessThan(1200)
    // A slow answer tells less, and spoils nothing.
    expect(answer(30_000)).toBeLessThan(1200)
  }
  const known = now()
  heedClock(null, Date.now())
  expect(now()).toBe(known)
  vi.useRealTimers()
})
