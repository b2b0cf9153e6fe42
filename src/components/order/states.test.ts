import { expect, test } from 'vitest'
import type { Order, OrderGoods } from '@/api/order'
import { asMall, couponPrice, isExchanged, payTypeOf, stateOf, stateTime } from './states'

const now = 1_750_000_000
const left = (days: number, hours: number, minutes: number) =>
  days * 86_400 + hours * 3600 + minutes * 60 + 20
const config = { receiving: 10, comment: 15 }

test.each([
  [{ state: 1, canceltime: 1799 }, '还剩29分自动关闭订单'],
  [{ state: 3, delivertime: now - 10 * 86_400 + left(2, 5, 30) }, '还剩2天5小时30分自动确认收货'],
  [{ state: 3, delivertime: now - 10 * 86_400 + left(0, 5, 0) }, '还剩5小时0分自动确认收货'],
  [{ state: 3, delivertime: now - 10 * 86_400 + left(0, 0, 0) }, ''],
  [{ state: 3, delivertime: now - 11 * 86_400 }, ''],
  [{ state: 4, taketime: now - 15 * 86_400 + left(0, 0, 30) }, '还剩30分自动评论'],
  [{ state: 6, dealtime_text: '2025-06-15 23:06:40' }, '2025-06-15 23:06:40'],
  [{ state: 8, is_new_team: true }, '您想参加的团已满员，已为您开新团，快邀请好友'],
  [{ state: 9 }, ''],
  [
    { state: 1, createtime: now - 86_400 + left(0, 21, 55), config: { cancel: 1 } },
    '还剩21小时55分自动关闭订单',
  ],
  [{ state: 1, createtime: now - 86_400 + left(0, 0, 0), config: { cancel: 1 } }, ''],
])('%o: %s', (order, text) => expect(stateTime({ config, ...order } as Order, now)).toBe(text))

test('a state goes by another name in the list than on the order’s page', () => {
  expect(stateOf(5)).toMatchObject({ list: '交易成功', details: '退款订单', colour: '#333' })
  expect(stateOf(9)).toMatchObject({ list: '', details: '', colour: '#333' })
})

test.each([
  [1, '等待支付', '等待您付款'],
  [2, '等待分享成团', '拼团中'],
  [3, '等待卖家发货', '待发货'],
  [5, '交易成功', '待评论'],
  [7, '订单已关闭', '交易关闭'],
])('the server’s state %i of a group buy reads %s', (state, list, details) =>
  expect(stateOf(asMall({ state, goods: [] as OrderGoods[] } as Order).state, 'groups')).toMatchObject({
    list,
    details,
  }),
)

test('goods that were bought together cost what the team paid', () => {
  const goods = [{ group_price: '8.00' }] as OrderGoods[]
  expect(asMall({ state: 3, goods } as Order).goods[0]!.price).toBe('8.00')
})

test('the free mall counts in free coupons, but for what money pays', () => {
  const pay = { order_price: '0.00', coupons_price: '3.00', price: '0.00', pay_type: 3 }
  const order = { shop_id: 3, goods: [] as OrderGoods[], pay } as Order
  expect(couponPrice(order)).toBe('3')
  expect(isExchanged(order)).toBe(true)
  expect(isExchanged({ ...order, pay: { ...order.pay, price: '3.00' } })).toBe(false)
  expect(payTypeOf(order)).toBe('免费券支付')
  expect(payTypeOf({ ...order, shop_id: 7 })).toBe('红包支付')
})
