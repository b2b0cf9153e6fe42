import { expect, test, vi } from 'vitest'
import * as request from '@/platform/request'
import { setDynamic, statistics } from '@/store/statistics'
import { byDay } from './days'
import { forgetGoods } from './favourites'

const call = vi.spyOn(request, 'call')
vi.mock('@/platform/wait', () => ({ wait: () => Promise.resolve() }))

const answer = (data: unknown) => ({ code: 1, msg: '', status: 200, told: true, data }) as never
const refused = { code: 0, msg: '商品已下架', status: 200, told: true } as never
const lost = { msg: '', status: 0, told: true } as never

/** Each is told by what the server answers, and by whether the list still has the row then. */
test.each([
  ['one that is there', [answer(false)], true, true, 2],
  ['one that had been taken out elsewhere', [answer(true), answer(false)], true, true, 3],
  ['one that the server keeps', [refused], true, false, 3],
  ['one that went without an answer', [lost], false, true, 3],
  ['one that is gone and isn’t sold any more', [refused], false, true, 3],
])('%s', async (_, answers, stays, isOut, collection) => {
  setDynamic({ collection: 3 })
  call.mockReset().mockResolvedValue(lost)
  for (const reply of answers) call.mockResolvedValueOnce(reply)
  const rows = [{ id: 4 }, { id: 5 }]
  const list = {
    items: rows,
    keyOf: ({ id }: { id: number }) => id,
    renew: () => Promise.resolve(void (list.items = rows.slice(0, stays ? 2 : 1))),
  }
  expect(await forgetGoods(list as never, 'groups', 5)).toBe(isOut)
  expect(list.items).toEqual(isOut ? [{ id: 4 }] : rows)
  expect(statistics.dynamic.collection).toBe(collection)
})

test('what was seen on one day stands together, also from two pages', () => {
  const at = (day: number, hour: number) => ({ createtime: new Date(2024, 4, day, hour).getTime() / 1000 })
  const rows = [at(21, 23), at(21, 0), at(20, 12), at(9, 1), at(9, 0)]
  expect([...byDay(rows)].map(([day, { length }]) => [day, length])).toEqual([
    ['2024-5-21', 2],
    ['2024-5-20', 1],
    ['2024-5-9', 2],
  ])
})
