import { expect, test } from 'vitest'
import { cut, wheels } from './ledger'
import { paidGains } from './rewards'
import { angleOf, iconOf, titleOf } from './subsidies'

test.each([
  [12.3, '00000012.30'],
  ['5.996', '00000006.00'],
  [undefined, undefined],
  ['—', '00000000.00'],
  ['1286.40', '00001286.40'],
])('%s rolls as %s', (amount, text) => expect(wheels(amount)).toBe(text))

test.each([
  ['12.3456', '12.34'],
  ['8', '8'],
  [1.5, '1.5'],
  ['0.00', '0'],
  [undefined, '0'],
  ['—', '0'],
])('%s is cut to %s', (amount, text) => expect(cut(amount)).toBe(text))

test.each([
  [0, -125],
  [100, -62.5],
  [300, 62.5],
  ['400.00', 93.75],
  [500, 125],
  [500.01, 125],
  [-16, -135],
  ['?', -125],
])('%s yuan turn the needle to %s degrees', (amount, angle) => expect(angleOf(amount)).toBe(angle))

test('a subsidy is called and drawn by its kind, or by the account that it went to', () => {
  const rent = { type: 2, desc: '房租补贴', pay_type: 1 }
  expect([titleOf(rent), titleOf(rent, true)]).toEqual(['房租补贴', '联盟商房租补贴收入'])
  const other = { type: 12, desc: '其他补贴', pay_type: 1 }
  expect([titleOf(other), titleOf(other, true)]).toEqual(['其他补贴', ''])
  expect([iconOf(other), iconOf(other, true)]).toEqual([expect.stringContaining('yen'), undefined])
  expect(iconOf({ type: 15, pay_type: 2 })).toContain('alipay')
  expect(iconOf({ type: 15, pay_type: 4 })).toContain('yen')
})

test('a payment brings a packet and cash, or vouchers by the rate of the store', () => {
  const texts = (shopInfo: Parameters<typeof paidGains>[0]) =>
    paidGains(shopInfo).gains.map(({ text }) => text)
  expect(texts({ model: 1, redenvelope: '12.3456' })).toEqual(['Dovena红包：12.34', '现金红包：￥0'])
  const price = { price: '8', real_price: '7' }
  expect(texts({ ...price, free_coupon_rate: 10 })).toEqual(['联盟券：8', '免费券：3.5'])
  for (const free_coupon_rate of [0, 20]) expect(texts({ ...price, free_coupon_rate })).toEqual(['联盟券：8'])
  expect(texts({ real_price: '？', free_coupon_rate: 15 })).toEqual(['联盟券：0', '免费券：0'])
})
