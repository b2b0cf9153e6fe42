import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import type { Outcome } from '../../outcome'
import { balance } from '../money/ledger'
import type { Order } from '../orders/orders'
import { askPayment, receive } from '../orders/payments'
import { demo } from '../people/demo'
import { type Person, personById } from '../people/people'
import { activate, activationsBy, mayActivate, orderQuotas, quotaPurchases, quotasLeft } from './quotas'
import { orderSoftware } from './software'

let world: World
let friend: Person
beforeEach(() => {
  world = seedWorld()
  friend = personById(world, demo.friend)!
})

const refusal = (act: () => unknown) => {
  try {
    act()
  } catch (outcome) {
    return (outcome as Outcome).msg
  }
}
const pay = (order: Order) => receive(world, askPayment(world, [order], 'wechat').pay_no)
const packets = () => Number(balance(world, friend.id, 'dz_redpacket'))

test('software brings its class and what was promised with it, and nobody goes back', () => {
  const before = packets()
  expect(orderSoftware(world, friend, 1, '')).toMatchObject({ state: 'done' })
  expect(friend.marketing_level).toBe(1)
  expect(refusal(() => orderSoftware(world, friend, 1, ''))).toBe('您已经拥有DovenaA类软件')

  const second = orderSoftware(world, friend, 2, '')
  expect(orderSoftware(world, friend, 2, '')).toBe(second)
  expect(refusal(() => orderSoftware(world, friend, 3, ''))).toBe('请先选择地区')
  pay(orderSoftware(world, friend, 3, '1,2,3'))
  expect([friend.marketing_level, packets() - before, quotasLeft(world, friend)]).toEqual([3, 2000, 25])
  expect(refusal(() => orderSoftware(world, friend, 2, ''))).toBe('您已经拥有DovenaC类软件')

  // It was waiting for its money on another phone.
  pay(second)
  expect(second.state).toBe('refunded')
  expect([friend.marketing_level, packets() - before]).toEqual([3, 2000])
})

test('each activation takes a quota and makes a member, once', () => {
  const member = personById(world, demo.member)!
  expect(refusal(() => mayActivate(friend))).toContain('请先购买数店软件')
  const [first, second, third] = world.people.filter(({ mobile, level_id }) => mobile && level_id < 3)
  activate(world, member, first!.mobile)
  expect(first!.level_id).toBe(3)
  expect(refusal(() => activate(world, member, first!.mobile))).toBe('该用户已经是数商VIP，无需激活')
  expect(refusal(() => activate(world, member, '13000000000'))).toBe('没有找到该手机号的用户')
  activate(world, member, second!.mobile)
  expect(refusal(() => activate(world, member, third!.mobile))).toBe('激活名额已用完，请先购买')
  expect(quotasLeft(world, member)).toBe(0)

  pay(orderQuotas(world, member))
  activate(world, member, third!.mobile)
  expect(quotasLeft(world, member)).toBe(49)
  expect(activationsBy(world, member)[0]!.user.nickname).toBe(third!.nickname)
  expect(quotaPurchases(world, member)).toMatchObject([{ money: '2500.00', before_num: 0, after_num: 50 }])
})
