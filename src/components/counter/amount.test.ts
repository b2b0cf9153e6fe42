import { expect, test } from 'vitest'
import { backspace, capped, press, toPay, alliancePart } from './amount'

test.each([
  [['1', '2', '.', '5', '6', '7'], '12.56'],
  [['.', '.', '5'], '0.5'],
  [['0', '0', '7'], '007'],
  [['5', backspace, backspace], ''],
  [['1', '.', backspace, '2'], '12'],
])('the keys %j give %s', (keys, amount) => {
  expect(keys.reduce((value, key) => press(value, key), '')).toBe(amount)
})

test('eight digits take no ninth, but their point', () => {
  expect(press('12345678', '9', 8)).toBe('12345678')
  expect(press('12345678', '.', 8)).toBe('12345678.')
})

const on = (balance: string) => ({ vouchers: { on: true, balance } })
const alliance = (balance: string, rate = 5) => ({ alliance: { balance, rate } })

test.each([
  ['', {}, ''],
  ['12.50', {}, '12.50'],
  ['5.', {}, '5'],
  ['5', on('50.00'), '0'],
  ['60', on('50.00'), '10'],
  ['0.3', on('0.1'), '0.2'],
  ['100', alliance('3.5'), '96.50'],
  ['100', alliance('10'), '95.00'],
  ['0.1', alliance('10'), '0.09'],
  ['4.10', alliance('10', 15), '3.48'],
  ['0.01', alliance('10'), '0.01'],
  ['0.01', alliance('10', 100), '0.01'],
  ['20', alliance('0'), '20.00'],
])('%s with %j leaves %s', (value, means, left) => {
  expect(toPay(value, means)).toBe(left)
})

test('what is taken off and capped', () => {
  expect(alliancePart('100', { balance: '3.5', rate: 5 })).toBe('3.5')
  expect(alliancePart('100', { balance: '10', rate: 5 })).toBe('5.00')
  expect(capped('60', '12.345')).toBe('12.34')
  expect(capped('12', '12.345')).toBe('12')
})
