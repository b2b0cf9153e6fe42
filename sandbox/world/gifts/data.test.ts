import { expect, test } from 'vitest'
import { seedWorld } from '..'
import { sell, storeOf, take } from '../counter/sales'
import { refund } from '../orders/payments'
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

  const bought = before.find(({ place }) => place === 'online')!
  refund(
    world,
    world.orders.find(({ order_no }) => order_no === bought.number)!,
  )
  expect(dataRecords(world)).not.toContainEqual(bought)
})
