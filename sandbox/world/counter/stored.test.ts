/*
 * Follows a stored-value order from offer through payment to the ledger of a freshly seeded world.
 * Ordering only names who is to gain, and receiving the payment is what books the value with its
 * bonuses, so balances are read on both sides of that step.
 */
import { expect, test } from 'vitest'
import { seedWorld } from '..'
import { type Account, balance } from '../money/ledger'
import { incomes } from '../packets/incomes'
import { askPayment, receive } from '../orders/payments'
import { demo } from '../people/demo'
import { leave } from '../people/leaving'
import { personById } from '../people/people'
import { storeOf } from './sales'
import { offersOf, orderStored } from './stored'

test('value that is bought ahead goes to whoever was named, with all that comes on top, once', () => {
  const world = seedWorld()
  const store = storeOf(world, 4)
  const accounts: Account[] = ['stored', 'green_point', 'dz_redpacket', 'free_coupon']
  const have = () =>
    accounts.map(account => Math.round(Number(balance(world, demo.friend, account)) * 100) / 100)
  const before = have()
  const { id, free_coupon_rate } = offersOf(store)[1]!
  const order = orderStored(world, demo.member, store, id, demo.friend)
  const { pay_no } = askPayment(world, [order], 'alipay')
  expect(have()).toEqual(before)
  receive(world, pay_no)
  expect(() => receive(world, pay_no)).toThrow()
  const gains = have().map((sum, index) => Math.round((sum - before[index]!) * 100) / 100)
  // The second offer is 300 at rates 4 and 7.5: 300 × 4 / 100 = 12 and 300 × 7.5 / 100 = 22.5.
  expect(gains).toEqual([300, 12, 22.5, 3 * free_coupon_rate])
  expect(incomes(world, demo.friend)[0]).toMatchObject({
    number: order.order_no,
    amount: '22.5',
    price: '300.00',
  })
  // Offer numbers are the store's times ten plus a position, 40 to 44 here, so 7 matches none.
  expect(() => orderStored(world, demo.member, store, 7)).toThrow()

  // The earner leaves between order and payment, so the value falls to the payer.
  const late = orderStored(world, demo.member, store, id, demo.newcomer)
  leave(world, personById(world, demo.newcomer)!)
  receive(world, askPayment(world, [late], 'alipay').pay_no)
  expect(
    ['stored', 'dz_redpacket'].map(account => balance(world, demo.newcomer, account as Account)),
  ).toEqual(['0.00', '0.00'])
  expect(balance(world, demo.member, 'stored')).toBe('300.00')
})
