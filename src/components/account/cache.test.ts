import { expect, test } from 'vitest'
import { cacheSize, clearCache, forgetAll, sizeText } from './cache'

test.each([
  [0, '0 B'],
  [1023.9, '1023 B'],
  [1024, '1.00 KB'],
  [1024 ** 2 - 1, '1024.00 KB'],
  [1024 ** 2, '1.00 MB'],
  [1024 ** 3 * 2.5, '2.50 GB'],
])('%d bytes read %s', (bytes, text) => expect(sizeText(bytes)).toBe(text))

test('clearing keeps what only this phone knows, leaving for good keeps nothing', () => {
  for (const key of [
    'corvex:answer GET /x {}',
    'ruzhu_data',
    'ruzhu_personal_data',
    'corvex:cart',
    'userinfo',
  ])
    localStorage.setItem(key, '{}')
  expect(cacheSize()).toBeGreaterThan(0)
  clearCache()
  expect(cacheSize()).toBe(0)
  expect(Object.keys(localStorage).sort()).toEqual(['corvex:cart', 'ruzhu_personal_data', 'userinfo'])
  forgetAll()
  expect(localStorage).toHaveLength(0)
})
