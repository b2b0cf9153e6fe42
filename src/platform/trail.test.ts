import { afterEach, expect, test } from 'vitest'
import type { User } from './keptRecords'
import { storage } from './storage'
import { trail } from './trail'

afterEach(() => localStorage.clear())

const urls = ['/pages/user', '/pages/user/address/addressManage?data=%7B%22name%22%3A%22林小满%22%7D']

test.each([
  ['to whom it belongs', { id: 1 }, 1, 2],
  ['once the login has ended by itself', undefined, 1, 2],
  ['not to whoever comes next', { id: 2 }, 2, 1],
  ['nor to a guest, after a logout', undefined, undefined, 1],
  ['nor once the login of whoever came next has ended', undefined, 2, 1],
])('an address that holds what is personal opens again %s', (_, user, last, count) => {
  history.replaceState({ at: 1, urls, owners: [1, 1] }, '')
  if (user) storage.set('corvex:user', user as User)
  if (last) storage.set('corvex:last', last)
  const { remembered } = trail([], { back() {}, open() {}, covered: () => false })
  expect(remembered()).toEqual(urls.slice(0, count))
})
