/*
 * Puts a hand-set clock in place of `performance.now`, so the waiting time passes without real
 * waiting; restoring it after each test keeps it from reaching the next.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { throttle } from './throttle'

afterEach(() => vi.restoreAllMocks())

test.each([
  [true, [0, 1100]],
  [false, [1100]],
])('with a leading call (%s) it runs at %o', async (leading, times) => {
  let now = 5000
  vi.spyOn(performance, 'now').mockImplementation(() => now)
  const ran: number[] = []
  const act = throttle((time: number) => ran.push(time), 1000, leading)
  // Without a leading call, 0 only starts the time; 400 falls within the 1000 ms either way.
  for (const time of [0, 400, 1100]) {
    now = 5000 + time
    await act(time)
  }
  expect(ran).toEqual(times)
})

test('what it runs may fail, and the caller learns of it', async () => {
  const act = throttle(() => {
    throw new Error('no')
  }, 1000)
  await expect(act()).rejects.toThrow('no')
})
