/** A count that fits beside others: 12345 is 1.2万, cut and never raised. */
export const shortCount = (count: number, unit: '万' | 'w' = 'w') =>
  count > 9999 ? `${Math.floor(count / 1000) / 10}${unit}` : String(count)

/** A name no wider than so many letters. Chinese characters are twice as wide. */
export function shortName(name = '', width = 24) {
  let taken = 0
  for (let at = 0; at < name.length; at++) {
    taken += name.charCodeAt(at) > 255 ? 2 : 1
    if (taken > width) return `${name.slice(0, at)}...`
  }
  return name
}
