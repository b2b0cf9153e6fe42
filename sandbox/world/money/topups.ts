import type { World } from '..'
import { place } from '../orders/orders'
import type { Order } from '../orders/orders'
import { book, wholeFen } from './ledger'

/** Money for one's own balance. It waits to be paid like everything else. */
export const orderTopUp = (world: World, user: number, amount: unknown) =>
  place(world, {
    type: 'topup',
    about: null,
    user,
    title: '余额充值',
    pay: { price: wholeFen(amount).toFixed(2) },
  })

export const topUp = (world: World, { user, title, pay, order_no: ref }: Order) =>
  book(world, { user, account: 'money', amount: pay.price, kind: 'recharge', title, ref })
