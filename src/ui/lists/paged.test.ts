/*
 * Plays the server for `usePagedList`, mostly with pages of one or two rows, while rows, answers
 * and the question itself change between two calls. Some tests hold answers back to choose the
 * order in which they come; others cut pages from an array that they alter on the way. What counts
 * is which pages are asked for, which rows stand there afterwards, and the state that decides
 * whether `more` asks at all.
 */
import { expect, test, vi } from 'vitest'
import type { Paged } from '@/api'
import { emit } from '@/platform/events'
import type { Reply } from '@/platform/request'
import { untilEmpty, usePagedList } from './paged'

type Row = { id: string }

/** A list whose questions wait for an answer: the only row of the page, or nothing for a failure. */
function setUp() {
  const asked: { page: number; answer: (id?: string) => Promise<void> }[] = []
  const list = usePagedList<Row>(
    page =>
      new Promise(resolve => {
        const answer = async (id?: string) => {
          const data = { data: [{ id: id! }], total: 3, current_page: page, last_page: 3, per_page: 1 }
          resolve({ code: id ? 1 : 0, msg: '', data, status: 200, told: true } satisfies Reply<Paged<Row>>)
          // Waits for a timer, so that everything the list does with the answer is done before the
          // test looks.
          await new Promise(resolve => setTimeout(resolve))
        }
        asked.push({ page, answer })
      }),
  )
  return {
    list,
    asked,
    pages: () => asked.map(({ page }) => page),
    rows: () => list.items.map(({ id }) => id).join(),
  }
}

test('a page that failed is asked for again, and the end asks for nothing', async () => {
  const { list, asked, pages, rows } = setUp()
  void list.refresh()
  await asked[0]!.answer('a')
  void list.more()
  await asked[1]!.answer()
  expect(rows()).toBe('a')
  expect(list).toMatchObject({ state: 'failed' })
  void list.more()
  await asked[2]!.answer('b')
  void list.more()
  await asked[3]!.answer('c')
  void list.more()
  // The failure left the list's page at 1, so 2 is asked for twice. Page 3 is the last, and the
  // `more` after it returns without a question.
  expect(pages()).toEqual([1, 2, 2, 3])
  expect(rows()).toBe('a,b,c')
  expect(list).toMatchObject({ state: 'end' })
})

// Numbered rows end at page 3, whose only row is known by its `id`. Rows without numbers are told
// apart as objects, and each answer makes new ones, so there the end is a page with the same text
// as the one before: page 3 in the second case, page 2 in the third.
test.each([
  ['numbered rows', [[1, 2], [2, 3], [3]], 3],
  ['rows without numbers', [['补贴', '补贴'], ['补贴'], ['补贴']], 3],
  [
    'a server that knows no pages',
    [
      ['补贴', '提现'],
      ['补贴', '提现'],
    ],
    2,
  ],
])('a list that tells no last page ends with one that brings nothing new: %s', async (_, pages, rows) => {
  const ask = vi.fn((page: number) => {
    const data = pages[page - 1]!.map(row => (typeof row === 'number' ? { id: row } : { memo: row }))
    return untilEmpty(page, Promise.resolve({ code: 1, data } as unknown as Reply<Row[]>))
  })
  const list = usePagedList(ask)
  for (let turn = 0; turn < 5; turn++) await list.more()
  expect(list).toMatchObject({ state: 'end' })
  expect(list.items).toHaveLength(rows)
  expect(ask).toHaveBeenCalledTimes(pages.length)
  // Putting page 1 starts from no rows, and then an equal text isn't taken for a repetition.
  // Otherwise the third case would end up empty here.
  await list.renew()
  expect(list.items).toHaveLength(rows)
})

test('a row that stays, and is elsewhere on the server, leaves none out', async () => {
  const there = ['a', 'b', 'c', 'd', 'e'].map(id => ({ id }))
  const list = usePagedList(async page => {
    const data = there.slice(2 * page - 2, 2 * page)
    return { code: 1, data: { data, current_page: page, last_page: Math.ceil(there.length / 2) } } as Reply<
      Paged<Row>
    >
  })
  await list.refresh()
  there.shift()
  // The server now has b, c, d, e, so c has moved up into page 1. With the count raised to 3 and
  // two rows standing there, `more` asks for page 1 again, which adds c, and then for page 2,
  // which adds d and e. Without this, page 2 would come next and c would be missing.
  list.noteGone()
  for (let turn = 0; turn < 4; turn++) await list.more()
  expect(list.items.map(({ id }) => id).join('')).toBe('abcde')
})

test('rows that come without their numbers all stand there', async () => {
  const ask = async (current_page: number) =>
    ({
      code: 1,
      data: { data: [{ memo: '补贴' }, { memo: '补贴' }], current_page, last_page: 2 },
    }) as Reply<never>
  const list = usePagedList<Row>(ask)
  await list.refresh()
  await list.more()
  await list.renew()
  expect(list.items).toHaveLength(4)
})

// Each inner array is a list of arguments: `data` is `[]` first, then `null`.
test.each([[[]], [null]])('a list without rows may come as %j', async data => {
  const list = usePagedList<Row>(async () => ({ code: 1, data }) as unknown as Reply<never>)
  await list.refresh()
  expect(list).toMatchObject({ items: [], total: 0, state: 'end' })
})

test('a page that got lost comes once the server answers anything', async () => {
  let isAway = true
  const page = { data: [{ id: 'a' }], total: 1, current_page: 1, last_page: 1, per_page: 1 }
  const answer = () => ({
    msg: '',
    told: true,
    ...(isAway ? { status: 0 } : { code: 1, status: 200, data: page }),
  })
  const list = usePagedList(async () => answer() as Reply<Paged<Row>>)
  await list.refresh()
  isAway = false
  // The list answers this with `more`, not `refresh`. No page has come yet, so that asks for page
  // 1.
  emit('reached', {})
  await vi.waitFor(() => expect(list).toMatchObject({ state: 'end', items: [{ id: 'a' }] }))
})

test('a new question drops late answers to the old one, and what it was answered unless there is an answer', async () => {
  const { list, asked, pages, rows } = setUp()
  void list.refresh()
  await asked[0]!.answer('old')
  void list.more()
  // Makes page 2, still on its way, an answer to an older question. The old row stays as `stale`
  // until page 1 is answered; as that fails, the row goes, and `more` begins at page 1 again.
  void list.restart()
  await asked[1]!.answer('old, page 2')
  expect(rows()).toBe('old')
  expect(list).toMatchObject({ stale: true })
  await asked[2]!.answer()
  expect(rows()).toBe('')
  expect(list).toMatchObject({ state: 'failed', stale: false })
  void list.more()
  await asked[3]!.answer('new')
  expect(rows()).toBe('new')
  expect(list).toMatchObject({ stale: false, state: 'more' })
  expect(pages()).toEqual([1, 2, 1, 1])
})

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
  // One row is left where two stood, so `more` asks for page 1 again: it holds 2 and 3 by now, and
  // only 3 is new. With 0 put in front, page 2 is 3 and 4, and the known 3 is left out. The 0
  // itself isn't seen before page 1 is asked for anew.
  take(1)
  await list.more()
  expect(list.items.map(({ id }) => id)).toEqual([2, 3])
  rows = [{ id: 0 }, ...rows]
  while (list.state === 'more') await list.more()
  expect(list.items.map(({ id }) => id)).toEqual([2, 3, 4, 5, 6, 7])
})

test('whoever comes back finds all pages as they are by now, and keeps them where one is lost', async () => {
  let rows = [1, 2, 3, 4, 5].map(id => ({ id, price: 1 }))
  let isLost = false
  const list = usePagedList<(typeof rows)[number]>(async page => {
    if (isLost && page === 2) return { status: 0, told: true } as Reply<never>
    const data = rows.slice((page - 1) * 2, page * 2)
    return { code: 1, data: { data, total: rows.length, current_page: page, last_page: 3 } } as Reply<never>
  })
  // The product shows the price as well: row 2 gives 2 before the change and 4 after it.
  const seen = () => list.items.map(({ id, price }) => id * price)
  await list.renew()
  await list.more()
  rows = [{ id: 9, price: 1 }, ...rows.map(row => ({ ...row, price: 2 }))]
  isLost = true
  // Page 1 does come with new prices, but nothing is put in place unless all pages have come.
  await list.renew()
  expect(seen()).toEqual([1, 2, 3, 4])
  isLost = false
  await list.renew()
  expect(seen()).toEqual([9, 2, 4, 6])
  await list.more()
  expect(seen()).toEqual([9, 2, 4, 6, 8, 10])
})

test('what was done to a row isn’t undone by an answer that was on its way', async () => {
  let state = 1
  const list = usePagedList<{ id: number; state: number }>(async page => {
    const data = [{ id: page, state }]
    await Promise.resolve()
    return { code: 1, data: { data, current_page: page, last_page: 2 } } as Reply<never>
  })
  const states = () => list.items.map(row => row.state)
  await list.refresh()
  for (const ask of [list.refresh, list.renew]) {
    const asked = ask()
    // The question has taken the old state already. As the rows differ from those it began with,
    // it is asked once more, and `asked` ends with the second answer.
    list.items[0]!.state = ++state
    await asked
    expect(states()).toEqual(Array(list.items.length).fill(state))
    // Brings page 2 in the first turn. `renew` needs it in the second: with fewer than two pages
    // it would only load page 1, as `refresh` does.
    await list.more()
  }
})

test('rows are told apart by a key of the caller’s choice', async () => {
  // These rows have no `id`. By default they would be told apart as objects, and b would stand
  // there twice.
  const pages = [
    ['a', 'b'],
    ['b', 'c'],
  ]
  const list = usePagedList(
    async page =>
      ({
        code: 1,
        data: { data: pages[page - 1]!.map(code => ({ code })), current_page: page, last_page: 2 },
      }) as Reply<Paged<{ code: string }>>,
    row => row.code,
  )
  await list.refresh()
  await list.more()
  expect(list.items.map(({ code }) => code).join()).toBe('a,b,c')
})

test('a server may have one page to give whatever it is asked for, rows without numbers, or nothing at all', async () => {
  const listOf = async (data: unknown) => {
    const list = usePagedList(async () => ({ code: 1, data }) as Reply<Paged<Row>>)
    await list.refresh()
    return list
  }
  const once = await listOf({ data: [{}, {}], current_page: 1, last_page: 9 })
  // Asked for page 2, the server gives page 1 again. That number alone ends the list: going by
  // `last_page`, 1 of 9 would always promise more.
  await once.more()
  expect(once).toMatchObject({ items: [{}, {}], total: undefined, state: 'end' })
  for (const nothing of [null, [], {}])
    expect(await listOf(nothing)).toMatchObject({ items: [], state: 'end' })
})
