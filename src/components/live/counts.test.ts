import { expect, test } from 'vitest'
import { shortCount, shortName } from './counts'

test.each([
  [9999, '9999'],
  [10_000, '1万'],
  [10_999, '1万'],
  [12_345, '1.2万'],
  [99_999, '9.9万'],
  [123_456, '12.3万'],
])('%i is %s: cut, never raised', (count, text) => {
  expect(shortCount(count, '万')).toBe(text)
})

test.each([
  ['一二三四五六七八', '一二三四五六七八'],
  ['一二三四五六七八九', '一二三四五六七八...'],
  ['ab一二三四五六七', 'ab一二三四五六七'],
  ['abcdefghijklmnopq', 'abcdefghijklmnop...'],
])('%s shows as %s', (name, text) => {
  expect(shortName(name, 16)).toBe(text)
})
