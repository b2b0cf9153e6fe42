import Big from 'big.js'
import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import { passTime } from '../clock'
import { balance } from '../money/ledger'
import { sumOf } from '../money/sums'
import type { Order } from '../orders/orders'
import { askPayment, receive } from '../orders/payments'
import { demo } from '../people/demo'
import { catchUp } from '../routines'
import { billRow, orderBill, settleBill } from './bills'
import { type BillKind, billKinds } from './kinds'

const user = demo.member

let world: World
beforeEach(() => {
  world = seedWorld()
  world.payments = []
})

const order = (kind: BillKind, product: number, withCard: boolean) =>
  orderBill(world, user, kind, { account: '13900001111', product, withCard }) as Order<BillKind>
const pay = (bill: Order) => receive(world, askPayment(world, [bill], 'wechat').pay_no)
const paid = () => sumOf(world.payments.filter(({ state }) => state === 'paid')).toFixed(2)

test.each<[kind: BillKind, withCard: boolean, share: number, cost: string, card: string, status: number]>([
  ['mobile', true, 1, '97.00', '3.00', 1],
  ['mobile', false, 1, '100.00', '0.00', 1],
  ['mobile', true, 0, '0.00', '0.00', 2],
  ['power', true, 1, '95.20', '4.80', 1],
  ['power', true, 0.25, '23.80', '1.20', 3],
  ['power', false, 0, '0.00', '0.00', 2],
])(
  '%s, with the card %s, of which %d arrives, costs %s and %s',
  (kind, withCard, share, cost, card, status) => {
    const before = balance(world, user, billKinds[kind].card)
    const subsidy = balance(world, user, 'subsidy_score_money')
    const bill = order(kind, 100, withCard)
    pay(bill)
    settleBill(world, bill, share)
    expect(paid()).toBe(cost)
    expect(
      Big(before)
        .minus(balance(world, user, billKinds[kind].card))
        .toFixed(2),
    ).toBe(card)
    expect(billRow(bill)).toMatchObject({ pay_status: 1, status, gift_card: withCard ? 1 : 0 })
    expect(balance(world, user, 'subsidy_score_money') === subsidy).toBe(share < 1)
  },
)

test('a bill that nobody hears of for three days is paid back, with what the card gave', () => {
  const before = balance(world, user, billKinds.mobile.card)
  const bill = order('mobile', 100, true)
  pay(bill)
  for (const [seconds, status] of [
    [3 * 86_400 - 5, 0],
    [5, 2],
  ] as const) {
    passTime(world, seconds)
    catchUp(world)
    expect(billRow(bill).status).toBe(status)
  }
  expect(paid()).toBe('0.00')
  expect(balance(world, user, billKinds.mobile.card)).toBe(before)
})

test('a card that has paid for something else meanwhile sends the money back', () => {
  // There are 20 yuan on the card, and each bill wants 14.40 of them.
  const [first, second] = [order('power', 300, true), order('power', 300, true)]
  pay(first!)
  pay(second!)
  expect(paid()).toBe('285.60')
  expect(balance(world, user, 'power_price')).toBe('5.60')
  expect([first, second].map(bill => billRow(bill!).status)).toEqual([0, 2])
})
