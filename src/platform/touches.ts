/**
 * What lies under a finger may go meanwhile: a list has come in its place, or a film is out of sight. Browsers tell nobody else
 * how the touch goes on, and a swipe would stand still halfway. So whatever is left around it hears of it from here.
 */
function follow(start: TouchEvent) {
  const target = start.target as Element
  const places = start.composedPath() as Node[]
  const touch = new AbortController()
  const pass = (event: TouchEvent) => {
    if (event.type !== 'touchmove') touch.abort()
    if (target.isConnected) return
    const { touches } = event
    const heir = places.find(({ isConnected }) => isConnected)
    heir?.dispatchEvent(Object.assign(new Event(event.type, event), { touches }))
  }
  for (const type of ['touchmove', 'touchend', 'touchcancel'] as const)
    target.addEventListener(type, pass as EventListener, { passive: true, signal: touch.signal })
}
addEventListener('touchstart', follow, { capture: true, passive: true })
