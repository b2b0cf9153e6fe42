import Big from 'big.js'
import type { World } from '..'
import type { PayResult } from '../../../src/api/counter'
import { freePercent } from '../../../src/corvex/sums'
import { timeText } from '../clock'
import { type Account, book, entries } from '../money/ledger'
import { storeById } from '../merchants/stores'
import { related } from '../people/relations'
import type { Sale } from './sales'

const share = (sale: Sale, percent: number) =>
  Big(sale.real_price).times(percent).div(100).round(2, Big.roundDown)

/** Whoever pays with vouchers has had their reward. */
const gains = (sale: Sale): Partial<Record<Account, Big>> =>
  Number(sale.red_money)
    ? {}
    : sale.model === 1
      ? {
          dz_redpacket: share(sale, Math.min(100, sale.discount * 5)),
          subsidy_score_money: share(sale, sale.discount / 10),
        }
      : { common_coupon: Big(sale.price), free_coupon: share(sale, freePercent(sale.free_coupon_rate)) }

/** An Alipay account may earn for an account of the app. */
export const earnerFor = (world: World, user: number) => related(world, 'earner', user).at(-1) ?? user

export function reward(world: World, sale: Sale) {
  const user = earnerFor(world, sale.user)
  const title = storeById(world, sale.shop_id)!.shopname
  for (const [account, amount] of Object.entries(gains(sale)))
    if (amount.gt(0))
      book(world, { user, account: account as Account, amount, kind: 'redpacket', title, ref: sale.trade_no })
}

/** What came of a sale, as customers are told. */
export function payResult(world: World, sale: Sale): PayResult {
  const { id, trade_no, user, price, red_money, real_price, discount, free_coupon_rate, model } = sale
  const earned = (account: Account) =>
    entries(world, earnerFor(world, user), account).find(({ ref }) => ref === trade_no)?.amount ?? '0'
  return {
    id,
    shop: { shopname: storeById(world, sale.shop_id)!.shopname },
    createtime: timeText(sale.createtime),
    paytime_text: timeText(sale.paytime),
    ordersn: trade_no,
    ...{ price, red_money, real_price, free_coupon_rate, model },
    discount_rate: discount,
    redenvelope: Big(earned('dz_redpacket')).toFixed(2),
    cash: Big(earned('subsidy_score_money')).toFixed(2),
    active_value: Math.round(Number(real_price)),
    point_money: sale.rewarded ? share(sale, discount).toFixed(2) : '0.00',
  }
}
