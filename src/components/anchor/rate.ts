/** What a broadcast may take of the network, in bits a second. */
export const bounds = { least: 200_000, most: 1_500_000 }

/**
 * How much a network carries, told after each second that has left: less as soon as others queue up behind it, and more
 * once it has been quick for a while.
 */
export function followNetwork(rate = 1_000_000) {
  /** Quick seconds in a row. After a change, those that were written before it don't count. */
  let quick = 0
  return (waiting: number, spent: number) => {
    if (quick < 0) quick++
    else if (waiting > 2) [rate, quick] = [Math.max(bounds.least, Math.round(rate * 0.6)), -waiting - 2]
    else if (waiting || spent > 500) quick = 0
    else if (++quick === 10) [rate, quick] = [Math.min(bounds.most, Math.round(rate * 1.4)), 0]
    return rate
  }
}
