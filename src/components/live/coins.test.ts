import { expect, test } from 'vitest'
import { refusalOf, typeAmount } from './coins'

const keys = (...pressed: (string | number)[]) =>
  pressed.reduce((entry, key) => typeAmount(entry, key), { value: '', quick: false }).value

test('a quick amount takes the place of digits, and goes as a whole', () => {
  expect(keys('5', '0')).toBe('50')
  expect(keys('5', 500, '2')).toBe('2')
  expect(keys('5', 10_000)).toBe('10000')
  expect(keys(500, 'img')).toBe('')
  const full = Array<string>(20).fill('9')
  expect(keys(...full, '1', 100)).toBe(full.join(''))
  expect(keys(...full, 'img', '1')).toBe(`${full.slice(1).join('')}1`)
})

test.each(['', '0', '00', '9'.repeat(20)])('%s yuan are refused in words', value => {
  expect(refusalOf(value)).toMatch(/^(请输入充值金额|单次最多充值)/)
})
