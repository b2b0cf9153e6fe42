/*
 * Drives `useAnswer` and `useTodays` with a spied `call`, so that a test decides what the server
 * says and who is signed in by then. A figure made anew shows what was kept for its question,
 * which is how the tests look into the storage. They share that storage and the login.
 */
import { expect, test, vi } from 'vitest'
import type { UserInfo } from '@/api/user'
import * as request from '@/platform/request'
import { storage } from '@/platform/storage'
import { login, signOut } from '@/store/user'
import { today } from '@/platform/today'
import { useAnswer } from './answer'
import { useTodays } from './todays'

const visits: (() => unknown)[] = []
vi.mock('@/platform/page', async original => ({
  ...(await original<object>()),
  // Vitest moves this mock above the imports. `visits` is read only once something calls
  // `onVisit`, when it exists.
  onVisit: (ask: () => unknown) => visits.push(ask),
}))

const call = vi.spyOn(request, 'call')
const answer = (data: unknown) => ({ code: 1, msg: '', data, status: 200, told: false }) as never
const detail = (shop_id: number) => useAnswer('GET /shop/detail', { shop_id }, '', ({ shopname }) => shopname)
const person = (id: number) => ({ id, token: `T${id}` }) as UserInfo

test('a figure begins as the same question was answered to the same person', async () => {
  login(person(1))
  call.mockResolvedValue(answer({ shopname: '三号店' }))
  await detail(3)[1]()
  expect(detail(3)[0].value).toBe('三号店')
  expect(detail(7)[0].value).toBe('')
  signOut()
  expect(detail(3)[0].value).toBe('')
})

test('an answer that comes after the login has ended is nobody else’s', async () => {
  login(person(1))
  call.mockImplementation(async () => {
    // The login changes while the question is on its way. `sameUser()` was taken before the call,
    // so `ask` gives up before it reads or keeps anything.
    login(person(2))
    return answer({ shopname: '三号店' })
  })
  const [figure, ask] = detail(3)
  expect(await ask()).toBe(false)
  expect(figure.value).toBe('')
  expect(detail(3)[0].value).toBe('')
})

test('what was kept in another shape counts as nothing', () => {
  // `null` can't be destructured, and neither `'x'` nor `{}` has a `shopname` to trim: `read`
  // throws each time, and the figure begins with `first`.
  for (const kept of [null, 'x', {}]) {
    storage.set('corvex:answer GET /shop/detail {"shop_id":3}', kept)
    const names = useAnswer('GET /shop/detail', { shop_id: 3 }, '', ({ shopname }) => shopname.trim())
    expect(names[0].value).toBe('')
  }
})

test('a list that has nothing to tell may be no list at all', async () => {
  call.mockResolvedValue(answer(null))
  // As `first` is an array, `null` is read as `[]`; an object would have no `map`. An empty list
  // is still an answer, hence `true`.
  const [names, ask] = useAnswer('GET /shop/newShop', {}, ['旧店'], rows => rows.map(row => row.shopname))
  expect(await ask()).toBe(true)
  expect(names.value).toEqual([])
})

test('figures of a day are no beginning for the next one, and whoever comes back then gets new ones', async () => {
  login(person(1))
  const count = () => useTodays('POST /user/couponCount', {}, '', ({ today }) => today)
  today.value = '2026-03-05'
  call.mockResolvedValue(answer({ today: '8.80' }))
  const [figure, ask] = count()
  expect(await ask()).toBe(true)
  expect(count()[0].value).toBe('8.80')

  call.mockClear().mockResolvedValue(answer({ today: '0.00' }))
  // A visit on the same day asks nothing; on the next day the same callback does.
  await visits[0]!()
  expect(call).not.toHaveBeenCalled()
  today.value = '2026-03-06'
  expect(count()[0].value).toBe('')
  await visits[0]!()
  await vi.waitFor(() => expect(figure.value).toBe('0.00'))
  expect(call).toHaveBeenCalledOnce()

  // A new day would be asked for, as above, but nobody is signed in.
  today.value = '2026-03-07'
  signOut()
  await visits[0]!()
  expect(call).toHaveBeenCalledOnce()
})
