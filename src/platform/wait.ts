export const wait = (time: number) => new Promise<void>(resolve => setTimeout(resolve, time))

const idleCallback = window.requestIdleCallback as typeof requestIdleCallback | undefined

/** Waits until what there is to see has been drawn, with the pictures that have come by then. */
export const drawn = () =>
  new Promise<void>(done =>
    requestAnimationFrame(() =>
      idleCallback ? idleCallback(() => done(), { timeout: 200 }) : setTimeout(done),
    ),
  )

/** Waits like `drawn`, but not for ever: nothing is drawn in a tab that nobody sees. */
export const idle = () => Promise.race([drawn(), wait(1000)])
