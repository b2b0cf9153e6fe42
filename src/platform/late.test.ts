/*
 * Mounts a late view on a fake clock, with a loader that fails twice and then delivers.
 */
import { expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import { lateView } from './late'

test('a view that got lost comes once the network is back', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('offline')))
  const load = vi.fn(() => Promise.reject<{ default: () => string }>(new TypeError('lost')))
  const place = document.createElement('div')
  createApp(lateView(load)).mount(place)
  await vi.advanceTimersByTimeAsync(4000)
  expect(load).toHaveBeenCalledTimes(2)
  // Vue takes `default` only out of what is marked as a module.
  load.mockResolvedValue(Object.assign({ default: () => 'here' }, { __esModule: true }))
  // The second failure waits 3000 * 2 ms: the third try comes at 9000.
  await vi.advanceTimersByTimeAsync(6000)
  expect(place.textContent).toBe('here')
  vi.useRealTimers()
  vi.unstubAllGlobals()
})
