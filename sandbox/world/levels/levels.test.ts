import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import type { Outcome } from '../../outcome'
import { passTime } from '../clock'
import { balance } from '../money/ledger'
import type { Order } from '../orders/orders'
import { askPayment, payWithPoints, receive } from '../orders/payments'
import { demo } from '../people/demo'
import { join, personById } from '../people/people'
import { userinfo } from '../people/userinfo'
import { catchUp } from '../routines'
import { offerGift, orderLevel } from './levels'

let world: World
beforeEach(() => {
  world = seedWorld()
})

const refusal = (act: () => unknown) => {
  try {
    act()
  } catch (outcome) {
    return (outcome as Outcome).msg
  }
}

const pay = (order: Order, delay = 0) => receive(world, askPayment(world, [order], 'wechat').pay_no, delay)

test('a level counts once the money is there, and then makes a member', () => {
  const friend = personById(world, demo.friend)!
  const member = () => {
    const { level_id, barcode_image } = userinfo(world, friend, '')
    return [level_id, Boolean(barcode_image)]
  }
  const order = orderLevel(world, friend, 3)
  expect(orderLevel(world, friend, 3)).toBe(order)
  pay(order, 60)
  expect(member()).toEqual([2, false])
  expect(orderLevel(world, friend, 3)).toBe(order)
  passTime(world, 60)
  catchUp(world)
  expect(member()).toEqual([3, true])
  expect(refusal(() => orderLevel(world, friend, 3))).toBe('您已经是数商VIP')
  expect(refusal(() => orderLevel(world, friend, 2))).toBe('会员等级不存在')
})

test('who has got further meanwhile gets the money back', () => {
  const merchant = personById(world, demo.merchant)!
  merchant.level_id = 1
  const lower = orderLevel(world, merchant, 3)
  const points = Number(balance(world, demo.merchant, 'score'))
  payWithPoints(world, orderLevel(world, merchant, 4))
  expect(points - Number(balance(world, demo.merchant, 'score'))).toBe(299)
  pay(lower)
  expect(lower.state).toBe('refunded')
  expect(merchant.level_id).toBe(4)
  expect(world.payments.at(-1)).toMatchObject({ way: 'wechat', amount: '-99.00' })
})

test('a gift is one level, once', () => {
  const newcomer = join(world, '13600000000')
  offerGift(world, newcomer)
  expect(orderLevel(world, newcomer, 4)).toMatchObject({ state: 'unpaid', pay: { price: '299.00' } })
  expect(orderLevel(world, newcomer, 3)).toMatchObject({ state: 'done', pay: { price: '0.00' } })
  expect(newcomer.level_id).toBe(3)
  newcomer.level_id = 1
  expect(orderLevel(world, newcomer, 3).state).toBe('unpaid')
})
