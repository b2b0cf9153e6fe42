import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import type { Outcome } from '../../outcome'
import { passTime } from '../clock'
import { balance } from '../money/ledger'
import type { Order } from '../orders/orders'
import { askPayment, payWithPoints, receive } from '../orders/payments'
import { demo } from '../people/demo'
import { inviteCode, join, personById } from '../people/people'
import { inviterOf } from '../people/relations'
import { userinfo } from '../people/userinfo'
import { catchUp } from '../routines'
import { orderLevel } from './levels'
import { registerMember } from './registration'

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

const form = {
  mobile: '13600000000',
  captcha: '888888',
  gender: 1,
  birthday: '1999-09-09',
  bind_cashier: inviteCode(demo.friend),
} as const

test('a newcomer gets one level as a gift, once', () => {
  const newcomer = registerMember(world, form)
  expect(newcomer).toMatchObject({ gender: 1, birthday: '1999-09-09', level_id: 1 })
  expect(inviterOf(world, newcomer.id)?.id).toBe(demo.friend)
  // The answer got lost: the form comes again.
  expect(registerMember(world, { ...form, captcha: '' }, newcomer)).toBe(newcomer)
  expect(refusal(() => registerMember(world, { ...form, captcha: '' }))).toContain('验证码')
  expect(orderLevel(world, newcomer, 4)).toMatchObject({ state: 'unpaid', pay: { price: '299.00' } })
  expect(orderLevel(world, newcomer, 3)).toMatchObject({ state: 'done', pay: { price: '0.00' } })
  expect(refusal(() => registerMember(world, form, newcomer))).toBe('您已经是数商VIP')
  newcomer.level_id = 1
  expect(refusal(() => registerMember(world, form, newcomer))).toContain('已注册')
  expect(orderLevel(world, newcomer, 3).state).toBe('unpaid')
})

test('who has come in by way of WeChat registers as the same person, and is welcomed once', () => {
  const visitor = join(world, '', { thirds: { weixin: { openid: 'weixin-9', nickname: '阿禾' } } })
  expect(refusal(() => registerMember(world, { ...form, mobile: '13800000001' }, visitor))).toContain(
    '已注册',
  )
  expect(registerMember(world, form, visitor)).toBe(visitor)
  expect(visitor.mobile).toBe(form.mobile)
  expect(balance(world, visitor.id, 'free_coupon')).toBe('60.00')
  expect(registerMember(world, { ...form, mobile: '13600000001' }, visitor)).not.toBe(visitor)
})
