/**
 * Lets a function run once in so many milliseconds at most; calls in between are dropped. Without `leading` the first
 * call only starts the time.
 */
export function throttle<A extends unknown[], R>(act: (...args: A) => R, wait: number, leading = true) {
  let last: number | undefined
  return async (...args: A) => {
    const now = performance.now()
    if (last === undefined && !leading) last = now
    if (last !== undefined && now - last < wait) return undefined
    last = now
    return act(...args)
  }
}
