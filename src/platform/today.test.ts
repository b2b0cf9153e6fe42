import { afterEach, beforeEach, expect, test, vi } from 'vitest'

const minute = 60_000

beforeEach(() => void vi.resetModules())
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
  vi.restoreAllMocks()
})

/** An open page, some minutes before midnight in China. */
async function openAt(time: string) {
  vi.useFakeTimers({ now: Date.parse(time) })
  const { show, start, topPage } = await import('./pages')
  const [{ today }, { timeToChat }, { heedClock }] = await Promise.all([
    import('./today'),
    import('@/corvex/times'),
    import('./clock'),
  ])
  await start({ render: () => null }, { tab: true })
  show(topPage()!)
  const ask = vi.fn()
  topPage()!.hooks.day.add(ask)
  return { today, timeToChat, heedClock, ask }
}

test('midnight turns the day for whoever looks, and figures are asked for within a minute, once', async () => {
  vi.stubEnv('TZ', 'Asia/Shanghai')
  const { today, timeToChat, ask } = await openAt('2026-03-05T23:58:00+08:00')
  const sent = Date.now() / 1000
  expect([today.value, timeToChat(sent)]).toEqual(['2026-03-05', '23:58'])
  vi.advanceTimersByTime(2 * minute)
  expect([today.value, timeToChat(sent)]).toEqual(['2026-03-06', '昨天 23:58'])
  vi.advanceTimersByTime(4000)
  expect(ask).not.toHaveBeenCalled()
  vi.advanceTimersByTime(minute)
  expect(ask).toHaveBeenCalledOnce()
  vi.advanceTimersByTime(23 * 60 * minute)
  expect(ask).toHaveBeenCalledOnce()
})

test('whoever comes back on another day finds it when the page shows', async () => {
  const { today } = await openAt('2026-03-05T23:58:00+08:00')
  const { topPage } = await import('./pages')
  const found: string[] = []
  topPage()!.hooks.show.add(async () => found.push(await Promise.resolve(today.value)))
  const hidden = vi.spyOn(document, 'hidden', 'get')
  for (const isAway of [true, false]) {
    hidden.mockReturnValue(isAway)
    document.dispatchEvent(new Event('visibilitychange', { bubbles: true }))
    // Timers sleep meanwhile.
    vi.setSystemTime('2026-03-06T08:00:00+08:00')
  }
  await vi.waitFor(() => expect(found).toEqual(['2026-03-06']))
})

test('abroad, days are those of the phone for people, and China’s for the server', async () => {
  vi.stubEnv('TZ', 'Asia/Kolkata')
  const { today, timeToChat, ask } = await openAt('2026-03-05T23:40:00+05:30')
  const sent = Date.now() / 1000
  expect([today.value, timeToChat(sent)]).toEqual(['2026-03-06', '23:40'])
  vi.advanceTimersByTime(21 * minute)
  expect([today.value, timeToChat(sent)]).toEqual(['2026-03-06', '昨天 23:40'])
  expect(ask).not.toHaveBeenCalled()
})

test('a phone whose clock turns out to be wrong has the right day at once, and asks for nothing again', async () => {
  const { today, heedClock, ask } = await openAt('2026-03-03T12:00:00+08:00')
  heedClock('Thu, 05 Mar 2026 15:59:00 GMT', Date.now())
  expect(today.value).toBe('2026-03-05')
  vi.advanceTimersByTime(3000)
  expect(ask).not.toHaveBeenCalled()
  vi.advanceTimersByTime(3 * minute)
  expect(today.value).toBe('2026-03-06')
  expect(ask).toHaveBeenCalledOnce()
})
