import { expect, test, vi } from 'vitest'
import * as request from '@/platform/request'
import { setDynamic, statistics } from '@/store/statistics'
import { byDay } from './days'
import { forgetGoods, forgetShop } from './favourites'

const call = vi.spyOn(request, 'call')
const answer = (fields: object) => ({ code: 1, msg: '', status: 200, told: true, ...fields }) as never

test('goods that had been taken out elsewhere stay out, and a refusal leaves them in', async () => {
  setDynamic({ collection: 3, concern: 3 })
  call.mockResolvedValueOnce(answer({ data: true })).mockResolvedValueOnce(answer({ data: false }))
  expect(await forgetGoods('groups', 5)).toBe(true)
  expect(call.mock.calls).toEqual([
    ['POST /corvex/groups/product/follow', { id: 5 }],
    ['POST /corvex/groups/product/follow', { id: 5 }],
  ])
  expect(statistics.dynamic.collection).toBe(3)
  call.mockResolvedValueOnce(answer({ code: 0 }))
  expect(await forgetGoods('goods', 5)).toBe(false)
  call.mockResolvedValueOnce(answer({ data: { data: 0 } }))
  expect(await forgetShop('700004')).toBe(true)
  expect(statistics.dynamic).toMatchObject({ collection: 3, concern: 2 })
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
