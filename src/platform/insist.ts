/**
 * For questions whose answer may not get lost: asks again by itself, later and later, and at once when the network is
 * back, until `note` hears that there was an answer, or `end` that nobody waits for it.
 */
export function insist(ask: () => unknown) {
  let pause = 3000
  let next: ReturnType<typeof setTimeout> | undefined
  let isOver = false
  function stop() {
    clearTimeout(next)
    removeEventListener('online', again)
  }
  function again() {
    stop()
    ask()
  }
  function note(isAnswered: boolean) {
    stop()
    if (isAnswered) pause = 3000
    if (isAnswered || isOver) return
    next = setTimeout(again, pause)
    pause = Math.min(2 * pause, 60_000)
    addEventListener('online', again)
  }
  function end() {
    isOver = true
    stop()
  }
  return { note, end }
}
