import { beforeEach, expect, test, vi } from 'vitest'
import type { User } from './keptRecords'
import { call } from './request'
import { storage } from './storage'
import { askAhead } from './wire'

let asked = 0
const fetched = vi.fn(async () => Response.json({ code: 1, msg: '', data: ++asked }))
vi.stubGlobal('fetch', fetched)
const count = async () => (await call('POST /index/getBuyNums', {})).data

beforeEach(() => {
  localStorage.clear()
  asked = 0
  delete window.ahead
})

test('what was asked ahead answers the first who asks, and shows at once', async () => {
  const use = vi.fn()
  askAhead('POST /index/getBuyNums', {}, use)
  await vi.waitFor(() => expect(use).toHaveBeenCalledWith(1))
  expect([await count(), await count()]).toEqual([1, 2])
})

const ignore = () => {}

test('an answer counts although what it shows at once is missing', async () => {
  const find = vi.fn(() => expect.fail())
  askAhead('POST /index/getBuyNums', {}, find)
  await vi.waitFor(() => expect(find).toHaveBeenCalled())
  expect(await count()).toBe(1)
})

test('it is nothing for somebody else, and a lost answer is asked for again', async () => {
  const use = vi.fn()
  askAhead('POST /index/getBuyNums', {}, use)
  storage.set('corvex:user', { token: 'T' } as User)
  expect(await count()).toBe(2)
  expect(use).not.toHaveBeenCalled()
  fetched.mockRejectedValueOnce(new TypeError('offline'))
  askAhead('POST /index/getBuyNums', {}, ignore)
  expect(await count()).toBe(3)
  fetched.mockResolvedValueOnce(new Response(new ReadableStream({ start: body => body.error('cut off') })))
  askAhead('POST /index/getBuyNums', {}, ignore)
  expect(await count()).toBe(4)
})
