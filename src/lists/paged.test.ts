import { expect, test } from 'vitest'
import type { Reply } from '@/platform/request'
import { usePagedList } from './paged'

test('rows that come or go between two pages are neither doubled nor left out', async () => {
  let rows = [1, 2, 3, 4, 5, 6, 7].map(id => ({ id }))
  const list = usePagedList(async page => {
    const data = rows.slice((page - 1) * 2, page * 2)
    return { code: 1, data: { data, total: rows.length, current_page: page, last_page: 4 } } as Reply<never>
  })
  const take = (id: number) => {
    rows = rows.filter(row => row.id !== id)
    list.items = list.items.filter(row => row.id !== id)
  }
  await list.refresh()
  take(1)
  await list.more()
  expect(list.items.map(({ id }) => id)).toEqual([2, 3])
  rows = [{ id: 0 }, ...rows]
  while (list.state === 'more') await list.more()
  expect(list.items.map(({ id }) => id)).toEqual([2, 3, 4, 5, 6, 7])
})
