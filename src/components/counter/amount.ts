import { money, toCents } from '@/corvex/money'
import { bcdiv, bcmul, bcsub } from '@/corvex/sums'

// What is typed at a counter, and what is left to pay of it.

export const backspace = 'img'

/** An amount after another key: at most cents, and never more than `limit` digits. Keys that don't fit do nothing. */
export function press(value: string, key: string, limit = Infinity) {
  if (key === backspace) return value.slice(0, -1)
  if (key === '.') return value.includes('.') ? value : `${value || '0'}.`
  const longer = value + key
  return value.length < limit && /^\d*(\.\d{1,2})?$/.test(longer) ? longer : value
}

export interface Means {
  /** Vouchers pay, and how much there is of them. */
  vouchers?: { on: boolean; balance: string }
  /** Alliance coupons pay a percentage by themselves, as far as there are any. */
  alliance?: { balance: string; rate: number }
}

/** What alliance coupons take off. */
export function alliancePart(value: string, { balance, rate }: NonNullable<Means['alliance']>) {
  const share = money(bcdiv(bcmul(value, rate), 100))
  return Number(balance) <= Number(share) ? String(Number(balance)) : share
}

/** What is left to pay with money; nothing before an amount is typed. */
export function toPay(value: string, { vouchers, alliance }: Means = {}) {
  if (!value) return ''
  if (vouchers?.on) return Number(value) > Number(vouchers.balance) ? bcsub(value, vouchers.balance) : '0'
  if (alliance) return money(Math.max(0.01, Number(bcsub(value, alliancePart(value, alliance)))))
  return value.replace(/\.$/, '')
}

/** Where vouchers pay all or nothing, nobody types more than they have. */
export const capped = (value: string, balance: string) =>
  Number(value) > Number(balance) ? money(toCents(balance)) : value
