import Big from 'big.js'
import type { World } from '..'
import type { CodeModel, LedgerOrder } from '../../../src/api/console'
import { timeText } from '../clock'
import { sumOf } from '../money/sums'
import { personById } from '../people/people'
import type { Sale } from './sales'

// What stores have taken at their counters: cash and vouchers. Alliance coupons bring them nothing.

export const ofModel = (model: unknown) => (sale: Sale) =>
  !model || sale.model === (Number(model) as CodeModel)

/** What somebody has paid, in cash and in vouchers. */
export type Taking = Pick<Sale, 'user' | 'real_price' | 'red_money'>

const cashOf = ({ real_price }: Taking) => real_price
const vouchersOf = ({ red_money }: Taking) => red_money

export function summed(sales: Taking[]) {
  const [cash, vouchers] = [sumOf(sales, cashOf), sumOf(sales, vouchersOf)]
  return {
    total: cash.plus(vouchers).toFixed(2),
    cash: cash.toFixed(2),
    vouchers: vouchers.toFixed(2),
    count: sales.length,
    customers: new Set(sales.map(({ user }) => user)).size,
  }
}

/** Cash and vouchers. */
export const taken = ({ real_price, red_money }: Taking) => Big(real_price).plus(red_money)

/** The store gives its rate back to the customer. */
export function settled({ real_price, red_money, model, discount, free_coupon_rate }: Sale) {
  const rate = model === 1 ? discount : free_coupon_rate
  return Big(real_price)
    .times(100 - rate)
    .div(100)
    .round(2)
    .plus(red_money)
}

export const ledgerRow = (sale: Sale): LedgerOrder => ({
  ordersn: sale.trade_no,
  paytime_text: timeText(sale.paytime),
  price: taken(sale).toFixed(2),
  red_money: sale.red_money,
  settlement_price: settled(sale).toFixed(2),
  mark: sale.mark,
})

/** Who has paid there, and when they came last; the latest first. */
export function customersOf(world: World, sales: Sale[]) {
  const visits = new Map(sales.map(({ user, paytime }) => [user, paytime]))
  return [...visits]
    .sort(([, a], [, b]) => b - a)
    .map(([user, paytime]) => ({ person: personById(world, user)!, paytime }))
}
