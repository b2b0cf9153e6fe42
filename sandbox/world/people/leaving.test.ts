import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import type { Outcome } from '../../outcome'
import { orderBill } from '../bills/bills'
import { sell, storeOf, take } from '../counter/sales'
import { balance, book } from '../money/ledger'
import { orderTopUp } from '../money/topups'
import { askWithdrawal, withdraw } from '../money/withdrawals'
import { type Order, place, type State } from '../orders/orders'
import { askPayment, receive } from '../orders/payments'
import { catchUp } from '../routines'
import { demo } from './demo'
import { leave } from './leaving'
import { personById } from './people'

const user = demo.newcomer
let world: World
beforeEach(() => {
  world = seedWorld()
})
const me = () => personById(world, user)!

const refusal = () => {
  try {
    leave(world, me())
  } catch (outcome) {
    return (outcome as Outcome).msg
  }
}

const pay = (order: Order, delay = 0) => receive(world, askPayment(world, [order], 'wechat').pay_no, delay)

/** Goods that were ordered, and how far they have come. */
const order = (state: State) => {
  const known = world.orders.find(({ rows }) => rows.length)!
  return place(world, { ...known, id: 1, user, state, since: { unpaid: 1, paid: 1, [state]: 1 } })
}

const ways: [what: string, reason: string, begin: () => unknown][] = [
  ['a store', '您名下还有店铺', () => world.merchants.push({ id: -1, owner: user, staff: [] })],
  [
    'money that is being withdrawn',
    '您有提现正在处理',
    () => {
      me().thirds.weixin = { openid: 'weixin-9', nickname: '邻居' }
      book(world, { user, account: 'money', amount: 20, kind: 'income', title: '' })
      withdraw(world, askWithdrawal(world, me(), 'money', { money: '20', account_id: 'wechat' }))
    },
  ],
  ['a payment', '您有支付正在确认', () => pay(orderTopUp(world, user, 10), 60)],
  [
    'a payment at a counter',
    '您有支付正在确认',
    () => take(world, sell(world, user, storeOf(world, 4), { attempt: 'a', money: 10, way: 'wechat' }), 60),
  ],
  ['a team', '您有拼团正在进行', () => order('gathering')],
  ['goods that weren’t sent', '您有订单等待发货或自提', () => order('paid')],
  [
    'a phone bill',
    '您有话费或电费正在充值',
    () => pay(orderBill(world, user, 'mobile', { account: me().mobile, product: 50, withCard: false })),
  ],
  [
    'a case',
    '您有售后正在处理',
    () => world.refunds.push({ ...world.refunds[0]!, user, order: order('shipped').id, state: 'asked' }),
  ],
]

test.each(ways)('%s keeps an account from ending', (_, reason, begin) => {
  begin()
  expect(refusal()).toMatch(RegExp(`^${reason}.*$`))
  expect(me().mobile).not.toBe('')
})

test('who could lose several things reads of each', () => {
  ways[4]![2]()
  ways[6]![2]()
  expect(refusal()?.split('\n')).toHaveLength(2)
})

test('nothing comes to an account that has ended: nobody can pay for it, and it earns nothing', () => {
  const open = askPayment(world, [orderTopUp(world, user, 10)], 'wechat')
  const sale = sell(world, user, storeOf(world, 4), { attempt: 'a', money: 10, way: 'wechat' })
  order('received')
  expect(refusal()).toBeUndefined()
  expect(() => receive(world, open.pay_no)).toThrow()
  expect(() => take(world, sale)).toThrow()
  catchUp(world)
  expect(world.ledger.filter(entry => entry.user === user)).toEqual([])
  expect(balance(world, user, 'money')).toBe('0.00')
})
