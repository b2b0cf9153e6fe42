import { expect, test } from 'vitest'
import { foldText, rateOf } from './rates'

test.each([
  [20, '8折', [8, 20, '20']],
  [15, '8.5折', [8.5, 15]],
  [10, '9折', [9, 10]],
  [5, '9.5折', [9.5, 5, '9.5']],
  [3, '9.7折', [9.7, 3]],
])('%s %% off is %s, however it was stored', (rate, text, stored) => {
  expect(stored.map(rateOf)).toEqual(stored.map(() => rate))
  expect(foldText(rate)).toBe(text)
})

test('nothing else is a rate', () => {
  expect([0, 7, '', undefined].map(rateOf)).toEqual(Array(4).fill(undefined))
})
