/** What a broadcast may take of the network, in bits a second. */
export const bounds = { least: 200_000, most: 1_500_000 }

/** What it begins with. */
export const middle = 1_000_000

export interface Sent {
  /** How many seconds wait behind the one that has left. */
  waiting: number
  /** How long it took, in ms. */
  spent: number
  /** In bytes. */
  size: number
}

/**
 * How much a network carries, told after each second that has left: what it has just carried, as soon as others queue up
 * behind it, and more again once it has been quick for a while.
 */
export function followNetwork(rate = middle) {
  /** Quick seconds in a row. After a change, what was written before it doesn't count. */
  let quick = 0
  return ({ waiting, spent, size }: Sent) => {
    const carried = (size * 8000) / spent
    if (quick < 0) quick++
    else if (waiting > 2) [rate, quick] = [Math.max(bounds.least, Math.min(rate, carried) * 0.6), -3]
    else if (waiting || spent > 500) quick = 0
    else if (++quick === 10) [rate, quick] = [Math.min(bounds.most, rate * 1.4), 0]
    return (rate = Math.round(rate))
  }
}
