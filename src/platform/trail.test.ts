import { afterEach, expect, test } from 'vitest'
import type { User } from './keptRecords'
import { storage } from './storage'
import { trail } from './trail'

afterEach(() => localStorage.clear())

const urls = ['/pages/user', '/pages/user/address/addressManage?data=%7B%22name%22%3A%22林小满%22%7D']

test.each([
  ['to whom it belongs', { id: 1 }, undefined, 2],
  ['once the login has ended by itself', undefined, undefined, 2],
  ['not to whoever comes next', { id: 2 }, undefined, 1],
  ['nor to a guest, after a logout', undefined, 1, 1],
])('an address that holds what is personal opens again %s', (_, user, left, count) => {
  history.replaceState({ at: 1, urls, owners: [1, 1] }, '')
  if (user) storage.set('corvex:user', user as User)
  if (left) storage.set('corvex:left', left)
  const { remembered } = trail([], { back() {}, open() {}, covered: () => false })
  expect(remembered()).toEqual(urls.slice(0, count))
})
