/*
 * Checks on a fake clock how long taps are held and pages count as moving. Both waits begin only
 * after two animation frames: the first test steps through these, the second holds them back as a
 * slow phone would.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ask, feedback } from './feedback'
import { held, holdTaps, move, moving } from './motion'
import type { Page } from './pages'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Two frames until something has been seen, and so many ms. */
function pass(time: number) {
  vi.advanceTimersToNextFrame()
  vi.advanceTimersToNextFrame()
  vi.advanceTimersByTime(time)
}

test('nothing can be touched for a moment when something opens or closes, and longer where it has to be read', () => {
  holdTaps(800)
  // This would end at 400, before the 800 that are set, and so changes nothing.
  holdTaps()
  pass(700)
  expect(held.value).toBe(true)
  vi.advanceTimersByTime(100)
  expect(held.value).toBe(false)
  void ask('确定删除？')
  feedback.question!.answer(false)
  expect(held.value).toBe(true)
  pass(400)
  expect(held.value).toBe(false)
})

test('nobody taps on what a slow phone has yet to draw', () => {
  const frames: (() => void)[] = []
  vi.stubGlobal('requestAnimationFrame', (draw: () => void) => frames.push(draw))
  const [list, goods] = [{ window: {} } as Page, { window: {} } as Page]
  move(list, goods, { opens: true, closes: false, leaves: false })
  vi.advanceTimersByTime(1000)
  expect(moving.value).toEqual([])
  // The first frame pushes the second onto the same array, and the loop still reaches it. Only
  // then do the 250 ms begin.
  for (const draw of frames) draw()
  vi.advanceTimersByTime(250)
  expect(moving.value).toBeUndefined()
  vi.unstubAllGlobals()
})
