import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ask, feedback } from './feedback'
import { held, holdTaps } from './motion'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('nothing can be touched for a moment when something opens or closes, and longer where it has to be read', () => {
  holdTaps(800)
  holdTaps()
  vi.advanceTimersByTime(700)
  expect(held.value).toBe(true)
  vi.advanceTimersByTime(100)
  expect(held.value).toBe(false)
  void ask('确定删除？')
  feedback.question!.answer(false)
  expect(held.value).toBe(true)
  vi.advanceTimersByTime(400)
  expect(held.value).toBe(false)
})
