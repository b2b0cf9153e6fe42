import Big from 'big.js'

/** What rows come to: their amounts, or whatever else is named of each. */
export function sumOf(rows: readonly { amount: Big.BigSource }[]): Big
export function sumOf<T>(rows: readonly T[], part: (row: T) => Big.BigSource): Big
export function sumOf<T>(rows: readonly T[], part = (row: T) => (row as { amount: Big.BigSource }).amount) {
  return rows.reduce((sum, row) => sum.plus(part(row)), Big(0))
}
