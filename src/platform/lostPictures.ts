/** How often a picture that got lost is asked for again, besides whenever the network comes back. */
const tries = 3

const ask = (image: HTMLImageElement) =>
  image.isConnected && 'lost' in image.dataset && image.setAttribute('src', image.getAttribute('src')!)

/**
 * Pictures that got lost on the way come later: without this, browsers show a torn one until the app starts anew. Until
 * then its place stays empty (`img[data-lost]`).
 */
export function insistOnImages() {
  document.addEventListener(
    'error',
    ({ target }) => {
      if (!(target instanceof HTMLImageElement) || !target.getAttribute('src')) return
      const count = Number(target.dataset.lost ?? 0)
      target.dataset.lost = String(count + 1)
      if (count < tries) setTimeout(ask, 2000 * 3 ** count, target)
    },
    true,
  )
  document.addEventListener(
    'load',
    ({ target }) => target instanceof HTMLImageElement && delete target.dataset.lost,
    true,
  )
  addEventListener('online', () => document.querySelectorAll<HTMLImageElement>('img[data-lost]').forEach(ask))
}
