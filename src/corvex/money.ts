type Amount = string | number

/** An amount as it is shown: always with its cents. */
export function money(value: Amount, decimals = 2) {
  const [text, sign, whole, part = ''] = /^(-?)(\d*)\.?(\d*)$/.exec(String(value)) ?? []
  // Numbers that are written with an exponent.
  if (text === undefined) return Number(value || 0).toFixed(decimals)
  const kept = BigInt(whole + part.slice(0, decimals).padEnd(decimals, '0'))
  const digits = String(part[decimals]! >= '5' ? kept + 1n : kept).padStart(decimals + 1, '0')
  return sign + (decimals ? `${digits.slice(0, -decimals)}.${digits.slice(-decimals)}` : digits)
}

/** Without what lies beyond the cents. */
export const toCents = (value: Amount) => String(value).replace(/(\.\d\d)\d+$/, '$1')
