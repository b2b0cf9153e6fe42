export const wait = (time: number) => new Promise<void>(resolve => setTimeout(resolve, time))

/** Until what there is to see has been drawn. */
export const drawn = () => new Promise<void>(done => requestAnimationFrame(() => setTimeout(done)))

/** For work that may wait until the phone has drawn what there is to see, but not for ever. */
export function idle(work: () => void) {
  const ask = window.requestIdleCallback as typeof requestIdleCallback | undefined
  if (ask) ask(work, { timeout: 1000 })
  else setTimeout(work, 200)
}
