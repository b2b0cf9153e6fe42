import { expect, test } from 'vitest'
import type { PayResult } from '@/api/counter'
import { isComplete, results, rowsOf } from './results'

const paid: PayResult = {
  id: 7,
  shop: { shopname: '胡记胡辣汤' },
  createtime: '2026-12-23 08:00:00',
  paytime_text: '2026-12-23 08:00:05',
  ordersn: '71000',
  price: '38.50',
  red_money: '0.00',
  real_price: '38.50',
  discount_rate: 2,
  redenvelope: '3.85',
  cash: '',
  active_value: 39,
  point_money: '0.77',
  free_coupon_rate: 10,
  model: 1,
}
const rows = (name: keyof typeof results, change: Partial<PayResult> = {}) =>
  Object.fromEntries(rowsOf({ ...paid, ...change }, results[name]).map(([label, value]) => [label, value]))

test('a receipt tells what was paid and earned', () => {
  expect(rows('paymentJieGuo')).toMatchObject({
    '消费券抵扣:': '0.00',
    '实付金额:': '￥38.50',
    '红包比例:': '10%',
    '获得Dovena红包:': '3.85',
    '现金红包:': '￥0',
  })
  const covered = { red_money: '5.00', redenvelope: '0.00' }
  expect(rows('paymentJieGuo', covered)).not.toHaveProperty('获得Dovena红包:')
  expect(rows('paymentJieGuoJiFen', covered)).toMatchObject({
    '消费券抵扣:': '-5.00',
    '折扣比例:': '2%',
    '获得Dovena红包:': '0.00',
  })
})

test('rewards are waited for only where money was paid and they are still missing', () => {
  expect(isComplete(paid)).toBe(true)
  expect(isComplete({ ...paid, point_money: '0.00' })).toBe(false)
  expect(isComplete({ ...paid, point_money: '0.00', real_price: '0.00' })).toBe(true)
  expect(isComplete({ ...paid, point_money: undefined as never })).toBe(true)
})
