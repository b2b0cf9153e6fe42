const touches = ['pointerup', 'touchend', 'keydown'] as const

/**
 * Plays with sound. Browsers refuse that before somebody has tapped on the page: until then it plays without, or not at
 * all where the phone saves power. What it returns stops waiting for the tap, and leaves the sound as it was wanted.
 */
export function playAloud(video: HTMLMediaElement) {
  const waiting = new AbortController()
  const { signal } = waiting
  const { muted } = video

  async function play() {
    video.muted = muted
    const isRefused = await video.play().then(
      () => false,
      (error: unknown) => error instanceof DOMException && error.name === 'NotAllowedError',
    )
    if (!isRefused) return waiting.abort()
    if (signal.aborted) return
    video.muted = true
    video.play().catch(console.info)
  }

  /** For iPhones a swipe is no tap: they would stop what plays already. */
  const tryAgain = () => navigator.userActivation?.isActive !== false && play()

  void play()
  for (const touch of touches) addEventListener(touch, tryAgain, { capture: true, signal })
  return () => {
    if (signal.aborted) return
    waiting.abort()
    video.muted = muted
  }
}
