import { afterEach, expect, test, vi } from 'vitest'
import { storage } from './storage'

afterEach(() => vi.restoreAllMocks())

test('a phone without room left keeps what is new until the app closes, and forgets it with the user', () => {
  storage.set('token', 'old')
  const setItem = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  vi.spyOn(console, 'warn').mockReturnValue()
  storage.set('token', 'new')
  storage.set('invite_code', '800004')
  storage.set('corvex:codes', { 'binding 13800000001': 1 })
  storage.set('corvex:lost', { url: '/pages/cart' })
  expect(storage.get('token')).toBe('new')
  storage.clear()
  expect([storage.get('token'), storage.get('invite_code')]).toEqual([undefined, '800004'])
  expect([storage.get('corvex:codes'), storage.get('corvex:lost')]).toEqual([
    undefined,
    { url: '/pages/cart' },
  ])
  setItem.mockRestore()
  storage.set('invite_code', '800005')
  expect(storage.get('invite_code')).toBe('800005')
})
