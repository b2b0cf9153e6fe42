import { whileShown } from './page'

/** Keeps the screen on while the page is shown. The browser lets go of it whenever the page hides. */
export const stayAwake = () =>
  whileShown(() => {
    const lock = navigator.wakeLock?.request('screen').catch(console.info)
    return () => void lock?.then(lock => lock?.release())
  })
