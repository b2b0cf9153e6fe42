import Big from 'big.js'

// Money arrives as decimal text and stays exact. Results drop trailing zeros, so that whole counts stay whole.

type Amount = string | number

/** Servers leave an amount empty, or out, where there is none. */
const big = (value: Amount) => new Big(value || 0)

export const bcadd = (a: Amount, b: Amount) => big(a).plus(big(b)).toFixed()
export const bcsub = (a: Amount, b: Amount) => big(a).minus(big(b)).toFixed()
export const bcmul = (a: Amount, b: Amount) => big(a).times(big(b)).toFixed()
export const bcdiv = (a: Amount, b: Amount) => big(a).div(big(b)).toFixed()

/** The red-packet percentage of a shop's rate. */
export const getRedPercent = (rate: Amount) => bcmul(rate, 5)

/** A product without what lies beyond the cents. */
export const multiplyAndTrimDecimals = (value: Amount, factor: Amount) =>
  big(value).times(big(factor)).round(2, Big.roundDown).toFixed()

/** What a store's free-coupon rate brings, in percent of the bill. */
export const freePercent = (rate: Amount) =>
  (({ 5: 20, 10: 50, 15: 100 }) as Record<number, number>)[Number(rate)] ?? 0

/** What that comes to. */
export const freeCoupons = (bill: Amount, rate: Amount) =>
  multiplyAndTrimDecimals(bill, freePercent(rate) / 100)
