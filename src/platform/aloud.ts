const touches = ['pointerup', 'touchend', 'keydown'] as const

/**
 * Plays with sound. Browsers refuse that before somebody has touched the page: until then it plays without, or not at
 * all where the phone saves power. What it returns stops waiting for the touch, and leaves the sound as it was wanted.
 */
export function playAloud(video: HTMLMediaElement) {
  const waiting = new AbortController()
  const isRefused = (error: unknown) => error instanceof DOMException && error.name === 'NotAllowedError'
  const onTouch = (act: () => void) => {
    const once = () => {
      waiting.abort()
      act()
    }
    for (const touch of touches) addEventListener(touch, once, { capture: true, signal: waiting.signal })
  }
  const play = () => video.play()
  const { muted } = video
  let isWaiting = false
  play().catch((error: unknown) => {
    if (!isRefused(error) || waiting.signal.aborted) return
    isWaiting = true
    onTouch(() => {
      isWaiting = false
      video.muted = muted
      play().catch(console.info)
    })
    video.muted = true
    play().catch(console.info)
  })
  return () => {
    waiting.abort()
    if (isWaiting) video.muted = muted
    isWaiting = false
  }
}
