import { expect, test } from 'vitest'
import { billKinds } from './kinds'
import { amountText, type ListedBill, stateText } from './orders'

const bill = (facts: Partial<ListedBill>): ListedBill => ({
  order_sn: '1',
  mobile: '13800000001',
  createtime: '',
  pay_status: 1,
  status: 1,
  amount: '100.00',
  real_money: '60.00',
  prize: { money: '1.50' },
  ...facts,
})

test.each([
  ['mobile', { pay_status: 0, status: 1 }, '待支付', '+100.00'],
  ['mobile', { pay_status: 0, confirming: true }, '支付确认中', '+100.00'],
  ['mobile', { status: 0 }, '充值中', '+100.00'],
  ['mobile', { status: 3 }, '充值失败(已自动退款)', '+100.00'],
  ['power', { status: 3 }, '部分到账', '+60.00'],
  ['power', { status: 2 }, '充值失败(已自动退款)', '+100.00'],
] as const)('%s %j is told as %s', (type, facts, state, amount) => {
  expect([stateText(type, bill(facts)), amountText(type, bill(facts))]).toEqual([state, amount])
})

test.each([
  ['mobile', {}, { 补贴联盟话费充值现金补贴: '+￥1.50', 话费充值礼金卡优惠: '+￥3.00' }],
  [
    'mobile',
    { status: 0, amount: '50' },
    { 补贴联盟话费充值最高补贴: '￥1.50', 话费充值礼金卡优惠: '+￥1.50' },
  ],
  ['mobile', { prize: [], amount: '30' }, { 话费充值礼金卡优惠: '+￥6.00' }],
  ['mobile', { prize: [], gift_card: 0 }, {}],
  ['mobile', { status: 3 }, {}],
  ['power', {}, { 补贴联盟电费充值现金补贴: '+￥1.5', 电费充值礼金卡优惠: '+￥3' }],
  ['power', { gift_card: 0 }, { 补贴联盟电费充值现金补贴: '+￥1.5' }],
  ['power', { prize: [] }, {}],
  ['power', { status: 0 }, {}],
] as const)('%s %j brings %j', (type, facts, lines) => {
  expect(billKinds[type].bonuses(bill(facts as Partial<ListedBill>))).toEqual(lines)
})
