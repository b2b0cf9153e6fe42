import { afterEach, expect, test, vi } from 'vitest'
import { callLinks } from '@/platform/links'
import { jdApp, pinduoduoApp } from './apps'
import { halfOf, linked } from './linked'
import { subsidyOf } from './shopping'

vi.mock('@/platform/links', () => ({ callLinks: vi.fn() }))
afterEach(() => {
  vi.useRealTimers()
  vi.clearAllMocks()
})

const asked = vi.mocked(callLinks)

test.each([
  [subsidyOf, 333, '1.66'],
  [subsidyOf, 200, '1'],
  [subsidyOf, 1, '0.00'],
  [subsidyOf, '250', '1.25'],
  [halfOf, '3.15', '1.57'],
  [halfOf, 10, '5'],
  [halfOf, 0.01, '0.00'],
])('%o cuts what lies beyond the cents: %s is %s', (read, commission, text) => {
  expect(read(commission)).toBe(text)
})

test('one address takes every question, in whole seconds', async () => {
  vi.useFakeTimers({ now: 1_700_000_000_999 })
  asked.mockResolvedValue({ code: 1, data: [], msg: '', status: 200, told: false })
  const { search, list } = linked('jd')
  await search(2, '苹果', 0)
  await list(1, 7)
  const about = { url: 'api/jd/getGoodsList', type: 'jd', timestamp: 1_700_000_000, limit: 20 }
  expect(asked.mock.calls.map(([, send]) => send)).toEqual([
    { ...about, title: '苹果', cate_id: 0, page: 2 },
    { ...about, cate_id: 7, page: 1 },
  ])
})

test('each app follows links behind its own scheme, and the web leads to a shorter one from the goods', async () => {
  const link = 'https://u.jd.com/a?b=1&c=2'
  const answer = (data: object) =>
    asked.mockResolvedValue({ code: 1, data: data as never, msg: '', status: 200, told: false })
  answer({ data: { shortURL: link } })
  expect(await linked('jd').wayTo('1', 'goods')).toMatchObject({ data: { app: jdApp(link), web: link } })
  expect(jdApp(link)).toContain(`"url":"${link}","keplerID":"0"`)
  const long = 'https://p.pinduoduo.com/long'
  const goods_promotion_url_list = [{ url: long, mobile_short_url: 'https://p.pinduoduo.com/s' }]
  answer({ goods_promotion_url_generate_response: { goods_promotion_url_list } })
  const app = pinduoduoApp(long)
  expect(await linked('pdd').wayTo('1', 'list')).toMatchObject({ data: { app, web: long } })
  expect(await linked('pdd').wayTo('1', 'goods')).toMatchObject({
    data: { app, web: 'https://p.pinduoduo.com/s' },
  })
})
