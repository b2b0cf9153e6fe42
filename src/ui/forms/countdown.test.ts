import { expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import { useCountdown } from './countdown'

test('it ends once the time is over, not while the last half second runs, or days later where the clock is put back', () => {
  vi.useFakeTimers()
  const done = vi.fn()
  const app = createApp({ setup: () => (useCountdown(done).start(2.4), () => null) })
  app.mount(document.createElement('div'))
  vi.advanceTimersByTime(1000)
  vi.setSystemTime(Date.now() - 172_800_000)
  vi.advanceTimersByTime(1300)
  expect(done).not.toHaveBeenCalled()
  vi.advanceTimersByTime(5000)
  expect(done).toHaveBeenCalledOnce()
  app.unmount()
  vi.useRealTimers()
})
