import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import type { Outcome } from '../../outcome'
import { dateText, day, now, passTime } from '../clock'
import { balance, book, entries } from '../money/ledger'
import { move, standing } from '../orders/orders'
import { refund, refundRow } from '../orders/payments'
import { demo } from '../people/demo'
import { personById } from '../people/people'
import { catchUp } from '../routines'
import { amountOf, claim } from './daily'
import { incomes } from './incomes'
import { openPacket, wrap } from './links'
import { makeUp, signIn, streak } from './signins'

const me = demo.member
let world: World
beforeEach(() => {
  world = seedWorld()
  catchUp(world)
})

const live = (days: number) => {
  passTime(world, days * day)
  catchUp(world)
}
const paidOrder = () =>
  world.orders.findLast(({ user, state, type }) => user === me && state === 'paid' && type === 'goods')!
const refusal = (act: () => unknown) => {
  try {
    act()
  } catch (outcome) {
    return (outcome as Outcome).msg
  }
}
const cents = (...accounts: Parameters<typeof balance>[2][]) =>
  accounts.reduce((sum, account) => sum + Math.round(Number(balance(world, me, account)) * 100), 0)

test('a paid order is an income at once, becomes vouchers day by day, and nothing is lost on the way', () => {
  const order = paidOrder()
  const income = () => incomes(world, me).find(({ id }) => id === order.id)!
  expect(income()).toMatchObject({ amount: '23.67', state: 'new', releases: [] })
  move(world, order, 'received')
  live(7)
  expect(income()).toMatchObject({ state: 'new' })
  const both = cents('dz_redpacket', 'green_point')
  live(1)
  expect(income()).toMatchObject({ state: 'running', releases: [{ amount: '1.58' }] })
  const late = cents('dz_redpacket', 'green_point')
  live(40)
  expect(income().state).toBe('over')
  expect(income().releases.reduce((sum, { amount }) => sum + Math.round(Number(amount) * 100), 0)).toBe(2367)
  // Other orders of hers have brought their packets meanwhile.
  const brought = entries(world, me, 'dz_redpacket')
    .filter(({ kind, createtime }) => kind === 'redpacket' && createtime > now(world) - 39 * day)
    .reduce((sum, { amount }) => sum + Math.round(Number(amount) * 100), 0)
  expect([late - both, cents('dz_redpacket', 'green_point') - late]).toEqual([0, brought])
})

test('an order that was paid for with red packets brings all of its own', () => {
  const order = paidOrder()
  const paid = {
    user: me,
    account: 'dz_redpacket',
    kind: 'order',
    title: '抵扣',
    ref: order.order_no,
  } as const
  book(world, { ...paid, amount: -5 })
  move(world, order, 'received')
  live(8)
  live(40)
  expect(incomes(world, me).find(({ id }) => id === order.id)).toMatchObject({ state: 'over' })
})

test.each([0, 10])('half the money back leaves half the red packet, after %i days too', days => {
  const order = paidOrder()
  move(world, order, 'received')
  live(days)
  for (const row of order.rows) refundRow(world, order, row, (Number(row.actual_payment) / 2).toFixed(2))
  live(10 - days)
  expect(order.state).toBe('refunded')
  expect(incomes(world, me).filter(({ id }) => id === order.id)).toMatchObject([{ amount: '11.83' }])
  const left = (['dz_redpacket', 'green_point'] as const).map(account => standing(world, order, account))
  expect(Number(left[0]!.plus(left[1]!))).toBe(11.83)
})

test('a refund takes back the red packet and the vouchers that it has become', () => {
  const order = paidOrder()
  move(world, order, 'received')
  live(7)
  const rest = cents('dz_redpacket', 'green_point') - 2367
  live(3)
  refund(world, order)
  const others = incomes(world, me).filter(({ createtime }) => createtime > now(world) - 3 * day)
  expect(others.map(({ id }) => id)).not.toContain(order.id)
  expect(world.payments.at(-1)!.amount).toBe(`-${order.pay.price}`)
  expect(cents('dz_redpacket', 'green_point')).toBe(rest)
})

test('what is claimed, signed or opened again changes nothing', () => {
  const person = personById(world, me)!
  const acts = [
    () => claim(world, person, 'user').amount,
    () => openPacket(world, me, 'fu2026').amount,
    () => signIn(world, me),
  ]
  for (const act of acts) {
    const first = act()
    const { length } = world.ledger
    expect(act()).toBe(first)
    expect(world.ledger).toHaveLength(length)
  }
  expect(refusal(() => openPacket(world, demo.friend, 'fu2026'))).toContain('已被领走')
  expect(refusal(() => claim(world, person, 'shop'))).toContain('商家入驻')
  expect(refusal(() => openPacket(world, me, wrap(world, '').code))).toContain('不存在')
  live(1)
  expect(claim(world, person, 'user').ref).toContain(dateText(now(world)))
})

test('the packet of a day holds the same from midnight to midnight in China', () => {
  const amount = (time: string) =>
    amountOf(personById(world, me)!, 'user', Date.parse(`${time}+08:00`) / 1000)
  const first = amount('2026-03-05T00:00:00')
  expect(amount('2026-03-05T23:59:59')).toBe(first)
  expect(amount('2026-03-06T00:00:00')).not.toBe(first)
})

test('a missed day ends a row of sign-ins until it is made up for', () => {
  signIn(world, me)
  expect(streak(world, me)).toBe(3)
  live(2)
  expect(streak(world, me)).toBe(0)
  const missed = dateText(now(world) - day)
  const points = balance(world, me, 'score')
  makeUp(world, personById(world, me)!, missed.replaceAll('-0', '-'))
  expect(streak(world, me)).toBe(4)
  expect(Number(balance(world, me, 'score'))).toBe(Number(points) - 30)
  for (const [date, said] of [
    [missed, '已经签到'],
    [dateText(now(world)), '过去的日期'],
    ['2019-1-1', '注册以前'],
    ['2026-02-31', '日期不正确'],
    ['', '日期不正确'],
  ] as const)
    expect(refusal(() => makeUp(world, personById(world, me)!, date))).toContain(said)
})
