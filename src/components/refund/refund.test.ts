import { expect, test } from 'vitest'
import type { OrderGoods } from '@/api/order'
import type { Refund } from '@/api/refund'
import { limitOf, limitOfCase } from './limit'
import { refundTime } from './states'

const line = {
  price: '100.00',
  number: 2,
  actual_payment: '180.00',
  freight_price: '8.50',
  discount_price: '20.00',
} as OrderGoods

test.each([
  [
    { goods_number: 1, discount_price: '20.00' },
    '188.50',
    '最多￥188.50，其中总额￥200.00，优惠￥20.00，包含运费￥8.50',
  ],
  [{ goods_number: 3, freight_type: 2, discount_price: '0.90' }, '188.50', '最多￥188.50，包含运费￥8.50'],
  [{ goods_number: 3 }, '180.00', '注意：最多￥180.00，其中总额￥200.00，优惠￥20.00，策略不包含运费￥8.50'],
])('%o: %s can come back', (order, total, info) =>
  expect(limitOf({ goods: line, freight_type: 0, ...order })).toMatchObject({ total, info }),
)

test('a case can be changed up to what it could begin with, also where vouchers were used', () => {
  const goods = { ...line, redpacket_price: '20.00' }
  expect(limitOfCase({ goods, freight_type: 0, goods_number: 1 })).toMatchObject({
    total: '188.50',
    info: '最多退款188.5元，包含运费8.5元',
    over: '退款不能超过￥188.5元',
  })
})

test('where a case doesn’t tell what was paid, its goods do', () => {
  const goods = { price: '100.00', number: 2, redpacket_price: '20.00' } as OrderGoods
  expect(limitOfCase({ goods, freight_type: 0, goods_number: 1 }).total).toBe('180.00')
})

const now = 1_750_000_000
const day = 86_400
const config = { autoagree: 3, returntime: 7, receivingtime: 10 }

test.each<[Partial<Refund>, string]>([
  [{ state: 0, createtime: now - day + 3 * 3600 + 4 * 60 }, '还剩2天3小时4分'],
  [{ state: 1, agreetime: now - 7 * day + 18 * 3600 + 59 * 60 }, '还剩18小时59分'],
  [{ state: 6, returntime: now - 10 * day + 40 * 60 }, '还剩40分'],
  [{ state: 6, returntime: now - 10 * day + 30 }, ''],
  [{ state: 1, agreetime: now - 9 * day }, ''],
  [{ state: 2, rejecttime_text: '2025-06-15 23:06:40' }, '2025-06-15 23:06:40'],
  [{ state: 7 }, '预计24小时内原路返还'],
])('%o: %s', (refund, text) => expect(refundTime({ config, ...refund } as Refund, now)).toBe(text))
