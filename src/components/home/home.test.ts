import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import * as request from '@/platform/request'
import { fillUp } from './answers'
import { usePopups } from './popups'
import { useSubsidies } from './subsidies'

const shown = vi.hoisted(() => ({ begin: (): (() => void) => () => {} }))
vi.mock('@/platform/page', async original => ({
  ...(await original<object>()),
  whileShown: (begin: () => () => void) => (shown.begin = begin),
}))

const answers: Record<string, unknown> = {}
vi.spyOn(request, 'call').mockImplementation(
  async endpoint => ({ code: endpoint in answers ? 1 : 0, data: answers[endpoint] }) as never,
)

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers()
})

test('a short list of winners is filled up with its first', () => {
  const rows = (count: number) => Array.from({ length: count }, (_, index) => ({ redpacket: String(index) }))
  expect(fillUp([])).toBeUndefined()
  expect(fillUp(rows(13))).toEqual(rows(13))
  expect(
    fillUp(rows(5))!
      .map(({ redpacket }) => redpacket)
      .join(''),
  ).toBe('012340000000')
})

test('subsidies come little by little, and only while the page shows', async () => {
  answers['GET /subsidy/indexCarousel'] = Array.from({ length: 42 }, (_, index) => ({ text: String(index) }))
  const [rows, load] = useSubsidies()
  const hide = shown.begin()
  await load()
  const lengths = Array.from({ length: 5 }, () => {
    const { length } = rows.value
    vi.advanceTimersByTime(20_000)
    return length
  })
  expect(lengths).toEqual([30, 35, 40, 42, 42])
  await load()
  hide()
  await load()
  vi.advanceTimersByTime(60_000)
  expect([rows.value.length, vi.getTimerCount()]).toEqual([30, 0])
})

test('a live room invites once a day, an advert too, but not after a live room', async () => {
  const popups = effectScope().run(usePopups)!
  const look = async (time: string, live: boolean) => {
    vi.setSystemTime(time)
    answers['GET /index/ad'] = {
      ad: { image: 'a.png', live_image: 'b.png' },
      live: live ? { id: 1, state: 1 } : null,
    }
    popups.look()
    await vi.advanceTimersByTimeAsync(0)
    const { shown } = popups
    popups.close('live')
    return shown
  }
  expect(await look('2026-05-01T09:00', false)).toBe('live')
  expect(await look('2026-05-01T10:00', false)).toBeUndefined()
  expect(await look('2026-05-01T15:00', true)).toBe('live')
  expect(await look('2026-05-01T16:00', true)).toBeUndefined()
  expect(await look('2026-05-02T08:00', true)).toBe('live')
  expect(await look('2026-05-02T09:00', false)).toBeUndefined()
})
