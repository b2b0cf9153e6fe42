import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import { passTime } from '../clock'
import { balance, book } from '../money/ledger'
import { demo } from '../people/demo'
import { join } from '../people/people'
import { payResult } from './rewards'
import { allowMore, hearOfSales, sell, storeOf, take, takings, type Wish } from './sales'

let world: World
const { member } = demo

beforeEach(() => {
  world = seedWorld()
  const amount = 350 - have('green_point')
  book(world, { user: member, account: 'green_point', amount: amount.toFixed(2), kind: 'gift', title: '' })
})

const have = (account: 'green_point' | 'common_coupon' | 'dz_redpacket' | 'free_coupon') =>
  Number(balance(world, member, account))
const buy = (money: string, wish: Partial<Wish> = {}) =>
  sell(world, member, storeOf(world, 4), { attempt: money, money, way: 'wechat', ...wish })

test('an attempt is settled once, and equal amounts in two attempts are two purchases', () => {
  const first = buy('38.50', { attempt: 'a' })
  const again = buy('38.50', { attempt: 'a' })
  expect(() => take(world, first)).toThrow()
  take(world, again)
  expect(() => take(world, again)).toThrow()
  expect(buy('38.50', { attempt: 'a' })).toBe(again)
  take(world, buy('38.50', { attempt: 'b' }))
  expect(
    takings(world, 4)
      .slice(-2)
      .map(({ price }) => price),
  ).toEqual(['38.50', '38.50'])
})

test('of two payments that count on the same vouchers or coupons, only the later one can be made', () => {
  const wishes = [{ vouchers: 'part' }, {}, { alliance: true }, { vouchers: 'part', alliance: true }] as const
  const sales = wishes.map((wish, index) => buy(`${400 + index}`, wish))
  expect(sales.map(({ state }) => state)).toEqual(['closed', 'open', 'closed', 'open'])
  expect(() => take(world, sales[0]!)).toThrow(expect.objectContaining({ msg: '支付已失效，请重新支付' }))
  take(world, sales[3]!)
})

test('the number of a payment is no help in finding the next one', () => {
  const [first, next] = [buy('1').trade_no, buy('2').trade_no]
  for (const number of [first, next]) expect(number).toMatch(/^[0-9A-Za-z]{20,32}$/)
  expect(next.slice(0, 15)).not.toBe(first.slice(0, 15))
})

test.each([
  ['money', {}, { red: '0.00', common: '0.00', left: '100.00' }],
  ['vouchers alone', { vouchers: 'all' }, { red: '100.00', common: '0.00', left: '0.00' }],
  ['what vouchers can', { vouchers: 'part', money: '400' }, { red: '350.00', common: '0.00', left: '50.00' }],
  ['alliance coupons', { alliance: true, money: '200.5' }, { red: '0.00', common: '10.03', left: '190.47' }],
  ['a cent at least', { alliance: true, money: '0.01' }, { red: '0.00', common: '0.00', left: '0.01' }],
] as [string, Partial<Wish>, { red: string; common: string; left: string }][])(
  'paid with %s',
  (_, wish, { red, common, left }) => {
    const before = [have('green_point'), have('common_coupon')]
    const sale = buy('100', wish)
    if (sale.state === 'open') take(world, sale)
    expect(sale).toMatchObject({ state: 'paid', red_money: red, common_money: common, real_price: left })
    expect(before[0]! - have('green_point')).toBeCloseTo(Number(red))
    expect(before[1]! - have('common_coupon')).toBeCloseTo(Number(common))
  },
)

test('the owner hears of each sale, and once that somebody new has come by it', () => {
  const { id, nickname } = join(world, '13912345678')
  world.notices = []
  for (const money of ['38.5', '6'])
    take(world, sell(world, id, storeOf(world, 4), { attempt: money, money, way: 'wechat' }))
  expect(world.notices).toMatchObject([
    { user: demo.merchant, title: '线下扫码收款成功通知', facts: { money: '38.50' } },
    { user: demo.merchant, title: '新增消费合伙人通知', facts: { nickname } },
    { user: demo.merchant, title: '线下扫码收款成功通知', facts: { money: '6.00' } },
  ])
})

test('money earns a red packet or coupons a moment later, vouchers earn nothing', () => {
  const before = [have('dz_redpacket'), have('free_coupon'), have('common_coupon')]
  const sales = [buy('10.01'), buy('20', { model: 2 }), buy('30', { vouchers: 'all' })]
  for (const sale of sales) if (sale.state === 'open') take(world, sale)
  expect(payResult(world, sales[0]!)).toMatchObject({ redenvelope: '0.00', point_money: '0.00' })
  passTime(world, 2)
  hearOfSales(world)
  hearOfSales(world)
  expect(payResult(world, sales[0]!)).toMatchObject({
    redenvelope: '10.01',
    cash: '0.20',
    point_money: '2.00',
  })
  expect(payResult(world, sales[2]!)).toMatchObject({ redenvelope: '0.00', cash: '0.00' })
  expect(have('dz_redpacket') - before[0]!).toBeCloseTo(10.01)
  expect(have('free_coupon') - before[1]!).toBeCloseTo(20)
  expect(have('common_coupon') - before[2]!).toBeCloseTo(20)
})

test('refused: no amount, more than the vouchers, more than a day allows', () => {
  for (const money of ['', '0', '0.', '1.234', '-5', '1e3', [5], true])
    expect(() => buy(money as string)).toThrow(expect.objectContaining({ msg: '请输入支付金额' }))
  expect(() => buy('350.01', { vouchers: 'all' })).toThrow()
  take(world, buy('4000'))
  expect(() => buy('1000.01')).toThrow()
  allowMore(world, member, '500')
  take(world, buy('1000.01'))
  book(world, { user: member, account: 'green_point', amount: '-350', kind: 'order', title: '' })
  expect(() => buy('1', { vouchers: 'part' })).toThrow()
})
