import Big from 'big.js'
import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import type { PlacedShop } from '../../../src/api/order'
import type { Outcome } from '../../outcome'
import { split, type Wish } from './bill'
import { preview, submit } from './checkout'
import { nextId, now, passTime } from '../clock'
import { claimCoupon, type Coupon, ownCoupons } from '../coupons/coupons'
import { skuById } from '../goods/goods'
import { balance, book } from '../money/ledger'
import { sumOf } from '../money/sums'
import { earned, move, type Order, orderSum, place, type Row } from './orders'
import { askPayment, receive, refund, settleCovered } from './payments'
import { demo } from '../people/demo'
import { agree, apply } from '../refunds/refunds'
import { catchUp } from '../routines'
import { statistics } from '../statistics'

const me = demo.member
const plain = { is_use_red: 0, is_use_vouchers: 0, is_use_free_coupon: 0, dispatch_type: 0 } as const
const stock = (sku: number) => skuById(world, sku)!.stock
const counters = () => statistics(world, me).order

let world: World
beforeEach(() => {
  world = seedWorld()
  world.orders = []
  world.payments = []
})

/** What an earphone, a towel of the own shop and a mug of the free mall are called. */
const earphone = { goods_id: 1, sku_id: 101, number: 1 }
const towel = { goods_id: 105, sku_id: 10501, number: 3 }
const mug = { goods_id: 302, sku_id: 30201, number: 2 }

function show(items: Wish['data'], how: Partial<Wish> = {}) {
  const wish: Wish = { ...plain, ...how, data: items }
  const shown = preview(world, me, wish)
  const shops: PlacedShop[] = shown.orderData.lists.map(({ shop_id, products }) => ({
    shop_id,
    coupon_id: 0,
    products: products.map(({ id, number, sku }) => ({
      goods_id: id,
      sku_id: sku.id,
      number,
      freight_id: 0,
      name: '',
      id_card: '',
    })),
  }))
  const place = () =>
    submit(world, me, shown.token, shops, { ...plain, ...how, address_id: shown.addressData.id })
  return { ...shown.orderData.statis, place }
}

const refusal = (act: () => unknown) => {
  try {
    act()
  } catch (outcome) {
    return (outcome as Outcome).msg
  }
}

const buy = (items: Wish['data'], how?: Partial<Wish>) => show(items, how).place()
const pay = (orders: Order[]) => receive(world, askPayment(world, orders, 'wechat').pay_no)

test.each([
  ['10.00', [1, 1, 1], ['3.33', '3.34', '3.33']],
  ['0.01', [5, 5], ['0.01', '0.00']],
  ['99.99', [0, 30, 70], ['0.00', '30.00', '69.99']],
  ['0', [1], ['0.00']],
])('%s is shared out to the cent', (amount, weights, parts) => expect(split(amount, weights)).toEqual(parts))

test('the same goods stand on one line, which is asked for, paid and rated once', () => {
  expect(refusal(() => show([towel, towel]))).toBe('同一规格请合并数量')
})

test('an order takes its goods out of stock until it is closed, at the latest after half an hour', () => {
  const before = stock(10501)
  const [order] = buy([towel])
  expect(order!.pay).toMatchObject({ order_price: '89.70', freight_price: '6.00', price: '95.70' })
  expect([stock(10501), counters()]).toMatchObject([before - 3, { pay: 1, whole: 1 }])
  passTime(world, 1790)
  catchUp(world)
  expect(order!.state).toBe('unpaid')
  passTime(world, 10)
  catchUp(world)
  expect([order!.state, stock(10501), counters()]).toMatchObject(['closed', before, { pay: 0, whole: 0 }])
})

test('orders are paid for once', () => {
  const orders = buy([earphone, towel])
  const first = askPayment(world, orders, 'wechat')
  const second = askPayment(world, orders, 'alipay')
  expect(second.amount).toBe('394.70')
  expect(refusal(() => receive(world, first.pay_no))).toContain('支付已失效')
  receive(world, second.pay_no)
  expect(orders.map(({ state }) => state)).toEqual(['paid', 'paid'])
  expect(refusal(() => receive(world, second.pay_no))).toContain('订单已支付')
  expect(refusal(() => pay(orders))).toContain('订单已支付')
  expect(refusal(() => move(world, orders[0]!, 'closed'))).toContain('订单已支付')
  expect(world.payments.filter(({ state }) => state === 'paid')).toHaveLength(1)
})

test('a payment that one hears of late still counts, unless its order is gone by then', () => {
  const [kept, dropped] = buy([earphone, towel])
  for (const order of [kept!, dropped!]) receive(world, askPayment(world, [order], 'wechat').pay_no, 60)
  move(world, dropped!, 'closed')
  expect(kept!.state).toBe('unpaid')
  passTime(world, 60)
  catchUp(world)
  expect([kept!.state, dropped!.state]).toEqual(['paid', 'closed'])
  expect(world.payments.map(({ state }) => state)).toEqual(['paid', 'closed'])
  const { user, content } = world.notices.at(-1)!
  expect([user, content]).toEqual([me, expect.stringContaining(`￥${dropped!.pay.price}已原路退回`)])
})

test('what isn’t goods is done as soon as it is paid for', () => {
  const order = place(world, {
    type: 'buy_num',
    user: me,
    title: '名额',
    about: null,
    pay: { price: '99.00' },
  })
  pay([order])
  expect(order).toMatchObject({ state: 'done', since: { paid: now(world), done: now(world) } })
  expect(refusal(() => pay([order]))).toContain('订单已完成')
})

test('nothing is charged for an order that was closed while its payment was open', () => {
  const orders = buy([earphone, towel])
  const { pay_no } = askPayment(world, orders, 'wechat')
  move(world, orders[1]!, 'closed')
  expect(refusal(() => receive(world, pay_no))).toContain('订单已关闭')
  expect(orders[0]!.state).toBe('unpaid')
})

test('vouchers pay for everything or nothing, and come back once', () => {
  const vouchers = () => balance(world, me, 'green_point')
  const before = vouchers()
  expect(refusal(show([towel, earphone], { is_use_red: 1 }).place)).toContain('消费券余额不足')
  const use = { is_use_red: 1 } as const
  const [kept] = buy([towel], use)
  const [dropped] = buy([{ ...towel, number: 1 }], use)
  expect([kept, dropped].map(order => order!.pay.price)).toEqual(['0.00', '0.00'])
  move(world, dropped!, 'closed')
  expect(Number(vouchers())).toBeCloseTo(Number(before) - 95.7)
  expect(refusal(() => pay([kept!]))).toContain('订单无需支付')
  settleCovered(world, kept!)
  expect(refusal(() => settleCovered(world, kept!))).toContain('已经支付')
  refund(world, kept!)
  expect([kept!.state, vouchers()]).toEqual(['refunded', before])
})

/** The buyer holds a coupon that takes 10 off towels and whatever else their shop sells. */
function hold(facts: Partial<Coupon> = {}) {
  const coupon = { ...world.coupons[0]!, id: nextId(world), limit: '0', ...facts }
  world.coupons.push(coupon)
  claimCoupon(world, coupon.id, me)
  return coupon
}
/** The demo has some that were used before. */
const used = () => ownCoupons(world, me, 2).length - 2

/** Beside the towels: 129.60, and 6 for the freight. */
const soap = { goods_id: 101, sku_id: 10101, number: 1 }

test.each<[string, Partial<Coupon>, string[], string[]]>([
  ['a part of the goods', {}, ['6.00', '10.00', '125.60'], ['82.78', '36.82']],
  ['more than the goods', { price: '130' }, ['6.00', '130.00', '5.60'], ['0.00', '0.00']],
  ['more than everything', { price: '500' }, ['6.00', '135.59', '0.01'], ['0.00', '0.00']],
  ['the freight', { type: 'shipping' }, ['0.00', '0.00', '129.60'], ['89.70', '39.90']],
])('a coupon takes off %s, to the fen, and no more than was paid comes back', (_, facts, sums, lines) => {
  hold(facts)
  const [order] = buy([towel, soap])
  const { rows, pay: costs } = order!
  expect([costs.freight_price, costs.discount_price, costs.price]).toEqual(sums)
  expect(rows.map(({ actual_payment }) => actual_payment)).toEqual(lines)
  const sum = (amount: (row: Row) => string) => sumOf(rows, amount).toFixed(2)
  expect(sum(row => row.discount_price)).toBe(costs.discount_price)
  expect(sum(row => Big(row.actual_payment).plus(row.freight_price).toFixed(2))).toBe(costs.price)

  pay([order!])
  const wish = { expressType: 0, type: 0, reason: 0, images: [], refund_content: '' }
  for (const { id, actual_payment: money } of rows)
    agree(world, apply(world, me, { ...wish, order_id: order!.id, order_type: 'goods', goods: id, money }))
  expect(order!.state).toBe('refunded')
  expect(sumOf(world.payments).toFixed(2)).toBe('0.00')
  expect(used()).toBe(1)
})

test('vouchers pay what a coupon leaves, and only money earns', () => {
  hold()
  const before = balance(world, me, 'green_point')
  const [order] = buy([towel, soap], { is_use_red: 1 })
  expect(order!.pay).toMatchObject({ discount_price: '10.00', redpacket_price: '125.60', price: '0.00' })
  expect(sumOf(order!.rows, row => row.redpacket_price).toFixed(2)).toBe('125.60')
  expect(orderSum(order!).toFixed(2)).toBe('125.60')
  settleCovered(world, order!)
  refund(world, order!)
  expect(balance(world, me, 'green_point')).toBe(before)

  hold({ price: '67.80' })
  const [half] = buy([towel, soap])
  expect([half!.pay.price, earned(half!)]).toEqual(['67.80', '5.19'])
})

test('each shop has its own coupon, and each coupon one order, unless that closes unpaid', () => {
  const coupon = hold()
  hold({ shop_id: 2, price: '20' })
  const [first, second] = [show([towel, earphone]), show([towel])]
  expect([first.allsub, second.allsub]).toEqual(['364.70', '85.70'])
  const [order, other] = first.place()
  expect([order!.pay.price, other!.pay.price]).toEqual(['85.70', '279.00'])
  expect(refusal(second.place)).toContain('价格有变动')
  expect(show([towel]).allsub).toBe('95.70')

  pay([other!])
  move(world, order!, 'closed')
  const late = show([towel])
  expect(late.allsub).toBe('85.70')
  coupon.end = now(world)
  expect(refusal(late.place)).toContain('价格有变动')
  expect(used()).toBe(1)
})

test('free coupons cover the free mall, and money what is missing', () => {
  book(world, { user: me, account: 'free_coupon', amount: -230, kind: 'gift', title: '' })
  const use = { is_use_free_coupon: 1 } as const
  expect(show([mug])).toMatchObject({ allsub: '50.00', use_coupons: '0.00' })
  expect(show([mug, earphone], use)).toMatchObject({ allsub: '319.00', use_coupons: '30.00' })
  const [order] = buy([mug], use)
  expect(order).toMatchObject({
    pay: { order_price: '20.00', coupons_price: '30.00', price: '20.00' },
    rows: [{ actual_payment: '20.00', free_coupon: '30.00' }],
  })
  expect(balance(world, me, 'free_coupon')).toBe('0.00')
})

test('what never leaves the free mall comes back after fifteen days, money and coupons', () => {
  book(world, { user: me, account: 'free_coupon', amount: -230, kind: 'gift', title: '' })
  const orders = ([1, 0] as const).flatMap(dispatch_type =>
    buy([mug], { is_use_free_coupon: 1, dispatch_type }),
  )
  pay(orders)
  for (const [seconds, state, coupons] of [
    [15 * 86_400 - 5, 'paid', '0.00'],
    [5, 'refunded', '30.00'],
  ] as const) {
    passTime(world, seconds)
    catchUp(world)
    expect(orders.map(order => order.state)).toEqual([state, state])
    expect(balance(world, me, 'free_coupon')).toBe(coupons)
  }
  const back = world.payments.filter(({ amount }) => Number(amount) < 0)
  expect(back.map(({ amount }) => amount)).toEqual(['-20.00', '-50.00'])
})

test('a far-off address costs more in the free mall, unless the goods are picked up', () => {
  for (const address of world.addresses) address.province = '新疆维吾尔自治区'
  expect(show([mug]).allsub).toBe('55.00')
  expect(show([mug], { dispatch_type: 1 }).allsub).toBe('50.00')
})

test('the same submission again brings the same orders', () => {
  const { place } = show([earphone])
  const orders = place()
  expect(place()).toEqual(orders)
  expect(world.orders).toHaveLength(1)
  pay(orders)
  expect(refusal(place)).toContain('订单已提交')
})

test('what the shopper has not seen is not placed', () => {
  const dearer = show([earphone])
  skuById(world, 101)!.price = '309.00'
  expect(refusal(dearer.place)).toContain('价格有变动')
  const before = [stock(10501), balance(world, me, 'green_point')]
  const soldOut = show([towel, { ...earphone, number: 500 }])
  expect(refusal(soldOut.place)).toContain('库存不足')
  expect([stock(10501), balance(world, me, 'green_point')]).toEqual(before)
  expect(world.orders).toHaveLength(0)
})

test('after payment everything takes its course, and the red packet comes seven days after the goods', () => {
  // Day by day it becomes vouchers.
  const earned = () =>
    Math.round(100 * (Number(balance(world, me, 'dz_redpacket')) + Number(balance(world, me, 'green_point'))))
  const before = earned()
  const [order] = buy([earphone])
  pay([order!])
  move(world, order!, 'shipped')
  const states = [9, 2, 5, 2, 20].map(days => {
    passTime(world, days * 86_400)
    catchUp(world)
    return [order!.state, (earned() - before) / 100]
  })
  expect(states).toEqual([
    ['shipped', 0],
    ['received', 0],
    ['received', 0],
    ['received', 44.85],
    ['done', 44.85],
  ])
})

test('a refund takes back the red packet that the order brought, and keeps from the money what was spent of it', () => {
  const [order] = buy([earphone])
  pay([order!])
  move(world, order!, 'received')
  passTime(world, 8 * 86_400)
  catchUp(world)
  const rest = 43.85 - Number(balance(world, me, 'dz_redpacket'))
  book(world, { user: me, account: 'dz_redpacket', amount: rest.toFixed(2), kind: 'gift', title: '' })
  refund(world, order!)
  expect([order!.state, balance(world, me, 'dz_redpacket')]).toEqual(['refunded', '0.00'])
  expect(world.payments.at(-1)!.amount).toBe('-298.00')
})
