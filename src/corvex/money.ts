type Amount = string | number

/** A figure as it is shown: what isn't known isn't 0, and an amount that the server has left empty is. */
export const known = (figure: Amount | undefined) => (figure === '' ? 0 : (figure ?? '--'))

/** An amount as it is shown: always with its cents, once it is known. */
export function money(value: Amount | undefined, decimals = 2) {
  if (value === undefined) return known(value) as string
  const [text, sign, whole, part = ''] = /^(-?)(\d*)\.?(\d*)$/.exec(String(value)) ?? []
  // Numbers that are written with an exponent.
  if (text === undefined) return Number(value || 0).toFixed(decimals)
  const kept = BigInt(whole + part.slice(0, decimals).padEnd(decimals, '0'))
  const digits = String(part[decimals]! >= '5' ? kept + 1n : kept).padStart(decimals + 1, '0')
  return sign + (decimals ? `${digits.slice(0, -decimals)}.${digits.slice(-decimals)}` : digits)
}

/** Without what lies beyond the cents. */
export const toCents = (value: Amount) => String(value).replace(/(\.\d\d)\d+$/, '$1')
