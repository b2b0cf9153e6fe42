import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { holdTaps, opening } from './motion'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('what opens can be touched after a moment, and what has to be read first no sooner', () => {
  holdTaps(800)
  holdTaps()
  vi.advanceTimersByTime(700)
  expect(opening.value).toBe(true)
  vi.advanceTimersByTime(100)
  expect(opening.value).toBe(false)
})
