import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import { orderBill, settleBill } from '../bills/bills'
import { day, passTime } from '../clock'
import { sell, storeOf, take } from '../counter/sales'
import { balance, book } from '../money/ledger'
import { move, type Order, place, ship } from '../orders/orders'
import { askPayment, receive, refund, refundRow } from '../orders/payments'
import { demo } from '../people/demo'
import { acceptInviter, inviterOf } from '../people/relations'
import { catchUp } from '../routines'
import { partnerIncomes, wayOfSelling } from './incomes'

let world: World
beforeEach(() => {
  world = seedWorld()
  catchUp(world)
})

const pay = (order: Order) => {
  receive(world, askPayment(world, [order], 'wechat').pay_no)
  catchUp(world)
}
/** Goods that somebody has ordered before, once more. */
const buy = (user: number) => {
  const { rows, title } = world.orders.find(({ type, rows }) => type === 'goods' && rows.length === 1)!
  const order = place(world, {
    ...{ type: 'goods', about: { liveid: '' }, user, title, pay: { price: '99.90' } },
    rows: rows.map(row => ({ ...row, actual_payment: '99.90' })),
  })
  pay(order)
  return order
}
const keep = (order: Order, days: number) => {
  ship(world, order)
  move(world, order, 'received')
  passTime(world, days * day)
  catchUp(world)
}
const money = () => balance(world, demo.member, 'money')
const incomes = () =>
  partnerIncomes(world, demo.member).map(({ ref, amount, waiting }) => [ref, Number(amount), Number(waiting)])

test('a purchase counts at once for who invited the buyer, and is paid out when the goods have been kept', () => {
  const [before, known] = [Number(money()), incomes()]
  const order = buy(demo.friend)
  expect(incomes()).toEqual([[order.order_no, 2.99, 2.99], ...known])
  expect(Number(money())).toBe(before)
  keep(order, 7)
  expect(incomes()[0]).toEqual([order.order_no, 2.99, 0])
  catchUp(world)
  const own = world.ledger.filter(({ ref, account }) => ref === order.order_no && account === 'money')
  expect(own).toMatchObject([{ user: demo.member, amount: '2.99', kind: 'partner' }])
})

test('what goes back takes the income along', () => {
  const known = incomes()
  const order = buy(demo.friend)
  keep(order, 0)
  refundRow(world, order, order.rows[0]!, '49.90')
  catchUp(world)
  expect(incomes()[0]).toEqual([order.order_no, 1.5, 1.5])
  refund(world, buy(demo.friend))
  catchUp(world)
  expect(incomes().slice(1)).toEqual(known)
})

test('a bill brings something once it has been paid, and only for the part that has arrived', () => {
  const before = Number(money())
  const order = orderBill(world, demo.friend, 'power', { account: '410100', product: 100, withCard: false })
  pay(order)
  expect(incomes()[0]).toEqual([order.order_no, 3, 3])
  settleBill(world, order as Order<'power'>, 0.6)
  catchUp(world)
  expect(incomes()[0]).toEqual([order.order_no, 1.8, 0])
  expect(Number(money())).toBeCloseTo(before + 1.8)
})

test('an income that has been paid out goes back as well, as soon as it is there', () => {
  const order = buy(demo.friend)
  keep(order, 8)
  const spend = Number(money()) - 1
  book(world, { user: demo.member, account: 'money', amount: -spend, kind: 'order', title: '' })
  refundRow(world, order, order.rows[0]!, '99.90')
  catchUp(world)
  expect([money(), incomes()[0]]).toEqual(['0.00', [order.order_no, 1.99, 0]])
  book(world, { user: demo.member, account: 'money', amount: 5, kind: 'income', title: '' })
  catchUp(world)
  catchUp(world)
  expect(money()).toBe('3.01')
  expect(incomes().map(([ref]) => ref)).not.toContain(order.order_no)
})

test('nobody earns from what was bought before the invitation, nor from money that only moves', () => {
  const before = world.ledger.length
  expect(inviterOf(world, demo.newcomer)).toBeUndefined()
  buy(demo.newcomer)
  passTime(world, 60)
  acceptInviter(world, demo.newcomer, demo.friend)
  const topUp = { type: 'topup', about: null, title: '余额充值', pay: { price: '500.00' } } as const
  pay(place(world, { ...topUp, user: demo.newcomer }))
  expect(world.ledger.slice(before).filter(({ kind }) => kind === 'partner')).toEqual([])

  const how = { attempt: 'a', money: '50', way: 'wechat' } as const
  take(world, sell(world, demo.newcomer, storeOf(world, 4), how))
  catchUp(world)
  expect(partnerIncomes(world, demo.friend)[0]).toMatchObject({ title: '联盟收益', waiting: {} })
  expect(Number(partnerIncomes(world, demo.friend)[0]!.waiting)).toBe(0)
  expect(balance(world, demo.friend, 'settling')).toBe('0.00')
})

test('an income tells by which way of selling it came', () => {
  const user = demo.friend
  const live = () => Object.assign(buy(user), { about: { liveid: '1' } })
  const about = { account: '13800000004', amount: '100.00', saving: '0.00', subsidy: '0.00' }
  const recharge = () =>
    pay(place(world, { type: 'mobile', about, user, title: '话费', pay: { price: '100.00' } }))
  const visit = () =>
    take(world, sell(world, user, storeOf(world, 4), { attempt: 'b', money: '50', way: 'wechat' }))
  const ways = [visit, recharge, () => buy(user), live].map(spend => {
    passTime(world, 60)
    spend()
    catchUp(world)
    return wayOfSelling(world, partnerIncomes(world, demo.member)[0]!)
  })
  expect(ways).toEqual([1, 2, 3, 4])
})
