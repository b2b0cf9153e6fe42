/** Is the app to be had at this moment? */
export const isServed = () =>
  fetch(location.pathname, { method: 'HEAD', cache: 'no-store' }).then(
    ({ ok }) => ok,
    () => false,
  )

/** The app has just started anew. What that hasn't brought, the next time wouldn't bring either. */
const hasRestarted = () =>
  performance.now() < 600_000 &&
  performance.getEntriesByType('navigation').some(entry => 'type' in entry && entry.type === 'reload')

/**
 * Brings a part of the app that comes when it is needed. A release takes the parts of the one before away: what can't be
 * had although the server is there needs the new app, which starts where `settle` has led.
 */
export async function fetchPart<T>(load: () => Promise<T>, settle?: () => Promise<unknown>): Promise<T> {
  try {
    return await load()
  } catch (error) {
    if (!(await isServed())) throw error
  }
  try {
    return await load()
  } catch (error) {
    if (!settle && hasRestarted()) throw error
    console.warn(error)
    await settle?.()
    location.reload()
    return new Promise<never>(() => {})
  }
}
