/*
 * Runs refund cases against a freshly seeded world, from the buyer's application to the money
 * going back. The helpers build a valid application, send it, and read back either the refusal or
 * the negative payments of an order. Deadlines are reached by passing time and then calling
 * `catchUp`, since nothing lapses until the routines run. Most amounts rest on the seeded lines:
 * 85.90 and 71.80 for the nuts, 299.00 for the earphone.
 */
import Big from 'big.js'
import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import type { RefundApplication } from '../../../src/api/refund'
import type { Outcome } from '../../outcome'
import { passTime } from '../clock'
import { skuById } from '../goods/goods'
import { balance, book } from '../money/ledger'
import { move as moveOrder, type Order, ship } from '../orders/orders'
import { refund as refundOrder } from '../orders/payments'
import { handOver } from '../orders/pickups'
import { demo } from '../people/demo'
import { catchUp } from '../routines'
import { statistics } from '../statistics'
import { agree, apply, edit, move, payBack, type Refund, refundFor, sendBack, turnDown } from './refunds'

const me = demo.member
let world: World
/** Two lines that the shop has yet to send, and one that it has sent. */
let nuts: Order
let earphone: Order

// Tests change rows, stock and `paybacks` in place, so each needs a world of its own.
beforeEach(() => {
  world = seedWorld()
  const own = world.orders.filter(({ user, type }) => user === me && type === 'goods')
  nuts = own.find(({ state, rows }) => state === 'paid' && rows.length === 2)!
  earphone = own.find(({ state }) => state === 'shipped')!
})

/**
 * Gives undefined when nothing was refused, so a test that expects a message fails then too.
 */
const refusal = (act: () => unknown) => {
  try {
    act()
  } catch (outcome) {
    return (outcome as Outcome).msg
  }
}

const wish = { expressType: 0, type: 0, reason: 0, images: [], refund_content: '' }
/**
 * Valid unless `more` spoils it: the full price of the line, with nothing to send back.
 */
const application = (order: Order, line = 0, more: Partial<RefundApplication> = {}) => ({
  ...wish,
  order_id: order.id,
  order_type: 'goods' as const,
  goods: order.rows[line]!.id,
  money: order.rows[line]!.actual_payment,
  ...more,
})
const ask = (...about: Parameters<typeof application>) => apply(world, me, application(...about))

/**
 * Money that went back is booked as a payment below zero; what the buyer paid is left out.
 */
const back = (order: Order) =>
  world.payments
    .filter(({ orders, amount }) => orders.includes(order.id) && Number(amount) < 0)
    .map(({ amount }) => amount)

// The repeated application equals the known case field by field and gets that same object; another
// reason makes it a second request, which is refused. The order itself turns to refunded only with
// its last line.
test('each line has one case, and its money comes back once', () => {
  const [first, second] = nuts.rows.map(row => skuById(world, row.sku_id)!)
  const stock = [first!.stock, second!.stock]
  const refund = ask(nuts)
  expect(ask(nuts)).toBe(refund)
  expect(refusal(() => ask(nuts, 0, { reason: 3 }))).toBe('该商品已申请过售后')
  expect(statistics(world, me).order.customer).toBe(1)
  agree(world, refund)
  expect(refusal(() => agree(world, refund))).toContain('售后状态已更新')
  expect([refund.state, nuts.state, back(nuts)]).toEqual(['refunded', 'paid', ['-85.90']])

  agree(world, ask(nuts, 1))
  expect([nuts.state, back(nuts)]).toEqual(['refunded', ['-85.90', '-71.80']])
  expect([first!.stock, second!.stock]).toEqual([stock[0]! + 1, stock[1]! + 2])
  expect(statistics(world, me).order.customer).toBe(0)
})

// Closing before shipment marks a case as withdrawn, and `refundFor` passes over it. The third
// case closes after shipment, so it keeps counting and blocks its line. The other line has no case
// and is stopped by the receipt instead.
test('whoever withdraws a request before the goods are sent can ask again, also when they never come', () => {
  const first = ask(nuts)
  move(world, first, 'closed', 'buyer', '')
  const second = ask(nuts)
  expect(second).not.toBe(first)
  move(world, second, 'closed', 'buyer', '')
  ship(world, nuts)
  const third = ask(nuts)
  move(world, third, 'closed', 'buyer', '')
  expect(refusal(() => ask(nuts))).toBe('该商品已申请过售后')
  moveOrder(world, nuts, 'received')
  expect(refusal(() => ask(nuts, 1))).toContain('已确认收货')
})

// Each row spoils one field of a valid application, so it gets as far as the check it is meant
// for. 85.91 is one fen above the line's price. Refusals come before the case is stored, hence no
// case afterwards.
test.each<[string, Partial<RefundApplication>]>([
  ['退款不能超过', { money: '85.91' }],
  ['退款金额不正确', { money: '-1' }],
  ['商品还未寄出', { type: 1 }],
  ['请选择', { reason: -1 }],
  ['图片无效', { images: ['https://elsewhere.example/1.png'] }],
  ['订单中没有', { goods: 1 }],
])('%s: nothing comes of %o', (reason, more) => {
  expect(refusal(() => ask(nuts, 0, more))).toContain(reason)
  expect(refundFor(world, nuts.rows[0]!.id)).toBeUndefined()
})

// The refused edit throws before the case moves, so it is still open to the second edit, which
// also brings "85" to two decimals.
test('a changed case keeps to the same limit', () => {
  const refund = ask(nuts)
  turnDown(world, refund, '已打包')
  expect(refusal(() => edit(world, refund, { ...wish, price: '85.91' }))).toContain('退款不能超过')
  edit(world, refund, { ...wish, price: '85' })
  expect(refund).toMatchObject({ state: 'asked', price: '85.00' })
})

// With nothing paid in cash there is nothing to ask of a payment service: the case settles at
// once, the voucher's 85.90 returns to `green_point`, and no payment is booked.
test('vouchers come back with their line', () => {
  const row = nuts.rows[0]!
  Object.assign(row, { actual_payment: '0.00', redpacket_price: '85.90' })
  const before = Number(balance(world, me, 'green_point'))
  agree(world, ask(nuts))
  expect(Number(balance(world, me, 'green_point')) - before).toBeCloseTo(85.9)
  expect(back(nuts)).toEqual([])
})

test('a part of the money takes back that part of the red packet, and what was spent of it is kept', () => {
  const { actual_payment, dz_redpacket } = earphone.rows[0]!
  const half = Big(actual_payment).div(2).toFixed(2)
  const refund = ask(earphone, 0, { money: half })
  turnDown(world, refund, '')
  moveOrder(world, earphone, 'received')
  passTime(world, 8 * 86_400)
  catchUp(world)
  move(world, refund, 'judging', 'buyer', '')
  const due = Big(dz_redpacket).div(2).round(2)
  // Leaves the balance one yuan short of `due`: balance − (balance − due + 1) = due − 1. The
  // missing yuan must then come off the cash, so half of 299.00 gives 149.50 − 1 = 148.50.
  book(world, {
    user: me,
    account: 'dz_redpacket',
    amount: Big(balance(world, me, 'dz_redpacket'))
      .minus(due)
      .plus(1)
      .neg(),
    kind: 'gift',
    title: '',
  })
  agree(world, refund, 'platform')
  expect(balance(world, me, 'dz_redpacket')).toBe('0.00')
  expect(back(earphone)).toEqual([Big(half).minus(1).neg().toFixed(2)])
  expect(world.refunds.at(-1)!.log.at(-1)!.content).toContain(`￥${Big(half).minus(1).toFixed(2)}已原路退回`)
})

test('half a refund leaves half the red packet, also before the goods are confirmed', () => {
  const { actual_payment, dz_redpacket } = earphone.rows[0]!
  const half = (amount: string) => Big(amount).div(2).toFixed(2)
  agree(world, ask(earphone, 0, { money: half(actual_payment) }))
  passTime(world, 8 * 86_400)
  catchUp(world)
  const { order_no: ref } = earphone
  // The list must match in length too, so exactly one red packet entry may exist. Subtracting the
  // rounded half, rather than halving again, keeps an odd fen in the sum.
  expect(world.ledger.filter(entry => entry.ref === ref && entry.kind === 'redpacket')).toMatchObject([
    { amount: Big(dz_redpacket).minus(half(dz_redpacket)).toFixed(2) },
  ])
})

// The second `agree` finds a parcel number on the case and pays, where the first, without one,
// could only ask for the goods.
test('nobody is asked to send back what they have sent back already', () => {
  const refund = ask(earphone, 0, { type: 1 })
  agree(world, refund)
  sendBack(world, refund, 'yunda', '123')
  turnDown(world, refund, '商品已拆封')
  move(world, refund, 'judging', 'buyer', '')
  agree(world, refund, 'platform')
  expect([refund.state, back(earphone)]).toEqual(['refunded', ['-299.00']])
})

// `refundOrder` pays the buyer without touching the case; `catchUp` then closes the gap by moving
// the case to refunded without booking a second payment.
test('a case ends with its order, and the money comes back once', () => {
  const refund = ask(earphone, 0, { type: 1 })
  agree(world, refund)
  refundOrder(world, earphone)
  catchUp(world)
  expect([refund.state, back(earphone)]).toEqual(['refunded', ['-299.00']])
})

test('goods stay in the shop while their buyer wants the money back, and then cost nothing', () => {
  const refund = ask(nuts, 0, { money: '1' })
  expect(refusal(() => ship(world, nuts))).toContain('正在申请退款')
  agree(world, refund)
  // One yuan was asked for, but goods that never left are paid back in full, so settling raises
  // the price to 85.90.
  expect([refund.price, back(nuts)]).toEqual(['85.90', ['-85.90']])
  ship(world, nuts)
  expect(nuts.state).toBe('shipped')
})

test('the freight comes back with the last of the goods that were never sent', () => {
  nuts.rows.forEach(row => (row.freight_price = '4.00'))
  // Both cases are opened before either is agreed to. The first pays 85.90 alone; the second is
  // the last line left and carries the freight of both: 71.80 + 4.00 + 4.00 = 79.80.
  nuts.rows.map((_, line) => ask(nuts, line)).forEach(refund => agree(world, refund))
  expect([nuts.state, back(nuts)]).toEqual(['refunded', ['-85.90', '-79.80']])
})

// A refused case no longer counts as open, so turning it down frees the order for collection.
test('nobody fetches what they are getting their money back for', () => {
  const order = world.orders.find(({ state, verifycode }) => state === 'paid' && verifycode)!
  const refund = apply(world, order.user, application(order))
  expect(refusal(() => handOver(world, order.verifycode))).toContain('正在申请退款')
  turnDown(world, refund, '已备好货')
  handOver(world, order.verifycode)
  expect(order.state).toBe('received')
})

test.each<[string, (refund: Refund) => void, number, Refund['state']]>([
  ['the shop agrees', () => {}, 3, 'agreed'],
  ['the case closes', refund => agree(world, refund), 7, 'closed'],
  [
    'the goods count as received',
    refund => {
      agree(world, refund)
      sendBack(world, refund, 'yunda', '123')
    },
    10,
    'refunded',
  ],
])('by itself, %s', (_, prepare, days, state) => {
  // With type 1 goods must come back, so agreeing leads to `agreed` and not straight to payment.
  // The days count from the latest state, which `prepare` has just set, and the state must hold
  // until five seconds before the deadline.
  const refund = ask(earphone, 0, { type: 1 })
  prepare(refund)
  const before = refund.state
  passTime(world, days * 86_400 - 5)
  catchUp(world)
  expect(refund.state).toBe(before)
  passTime(world, 5)
  catchUp(world)
  expect(refund.state).toBe(state)
})

test('a payment service may take its time, or fail and be asked again', () => {
  world.paybacks = 'failing'
  const refund = ask(nuts)
  agree(world, refund)
  expect([refund.state, back(nuts)]).toEqual(['failed', []])
  // A slow service leaves the case in `paying`, from where the buyer can't close it; the one-day
  // deadline settles it.
  world.paybacks = 'slow'
  payBack(world, refund)
  expect([refund.state, back(nuts)]).toEqual(['paying', []])
  expect(refusal(() => move(world, refund, 'closed', 'buyer', ''))).toContain('售后状态已更新')
  passTime(world, 86_400)
  catchUp(world)
  expect([refund.state, back(nuts)]).toEqual(['refunded', ['-85.90']])
})
