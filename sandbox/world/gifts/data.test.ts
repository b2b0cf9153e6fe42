import { expect, test } from 'vitest'
import { seedWorld } from '..'
import { sell, storeOf, take } from '../counter/sales'
import { refund, refundRow } from '../orders/payments'
import { activities } from '../people/activity'
import { demo } from '../people/demo'
import { dataRecords } from './data'

test('what is bought brings data by its place, and what goes back takes it along', () => {
  const world = seedWorld()
  const before = dataRecords(world)
  const store = storeOf(world, 4)
  const buy = (attempt: string) => sell(world, demo.member, store, { attempt, money: '38.50', way: 'wechat' })
  take(world, buy('a'))
  buy('b')
  const [latest, ...others] = dataRecords(world)
  expect(latest).toMatchObject({ user: demo.member, amount: '38.50', place: 'otherShop' })
  expect(others).toEqual(before)

  const order = world.orders.find(
    ({ order_no, rows }) => rows.length > 1 && before.some(({ number }) => number === order_no),
  )!
  const data = () => dataRecords(world).find(({ number }) => number === order.order_no)?.amount
  const points = () => activities(world, order.user, 1).reduce((sum, { points }) => sum + points, 0)
  const [amount, active] = [Number(data()), points()]
  refundRow(world, order, order.rows[0]!, '5.00')
  expect(Number(data())).toBeCloseTo(amount - 5)
  expect(points()).toBe(active - 5)
  refund(world, order)
  expect(data()).toBeUndefined()
})
