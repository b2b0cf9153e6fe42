import Big from 'big.js'
import type { World } from '..'
import type { CodeModel, LedgerOrder } from '../../../src/api/console'
import { timeText } from '../clock'
import { sumOf } from '../money/sums'
import { personById } from '../people/people'
import type { Sale } from './sales'

// What stores have taken at their counters: cash and vouchers. Union coupons bring them nothing.

export const ofModel = (model: unknown) => (sale: Sale) =>
  !model || sale.model === (Number(model) as CodeModel)

const cashOf = ({ real_price }: Sale) => real_price
const vouchersOf = ({ red_money }: Sale) => red_money

export function summed(sales: Sale[]) {
  const [cash, vouchers] = [sumOf(sales, cashOf), sumOf(sales, vouchersOf)]
  return {
    total: cash.plus(vouchers).toFixed(2),
    cash: cash.toFixed(2),
    vouchers: vouchers.toFixed(2),
    count: sales.length,
    customers: new Set(sales.map(({ user }) => user)).size,
  }
}

/** The store gives its rate back to the customer. */
function settled({ real_price, red_money, model, discount, free_coupon_rate }: Sale) {
  const rate = model === 1 ? discount : free_coupon_rate
  return Big(real_price)
    .times(100 - rate)
    .div(100)
    .plus(red_money)
    .toFixed(2)
}

export const ledgerRow = (sale: Sale): LedgerOrder => ({
  ordersn: sale.trade_no,
  paytime_text: timeText(sale.paytime),
  price: sale.price,
  red_money: sale.red_money,
  settlement_price: settled(sale),
  mark: sale.mark,
})

/** Who has paid there, and when they came last; the latest first. */
export function customersOf(world: World, sales: Sale[]) {
  const visits = new Map(sales.map(({ user, paytime }) => [user, paytime]))
  return [...visits]
    .sort(([, a], [, b]) => b - a)
    .map(([user, paytime]) => ({ person: personById(world, user)!, paytime }))
}
