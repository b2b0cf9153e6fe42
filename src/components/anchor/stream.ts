import { toast } from '@/platform/feedback'
import type { Camera } from './camera'
import { usePusher } from './pusher'

/** How often a broken stream is looked after, in ms. */
const pause = 1500

/**
 * What viewers see and hear of the camera. `refused` hears that the server takes no more of it; what it hears of viewers,
 * the page passes on: that a picture has `arrived`, and that there is none any more (`mend`).
 */
export function useStream(camera: Camera, refused: () => void) {
  let arrived: (() => void) | undefined
  let isSeen = false
  const pusher = usePusher(camera, { lost: mend, refused })

  /** Waits until viewers have a picture. */
  async function begin(address: string) {
    const arrival = new Promise<void>(resolve => (arrived = resolve))
    await pusher.start(address)
    await arrival
    isSeen = true
  }

  function stop() {
    isSeen = false
    pusher.stop()
  }

  /** Looks after a stream that has broken, until it flows again or the page lets it `rest`. */
  let mending: ReturnType<typeof setInterval> | undefined
  function mend() {
    if (mending || !isSeen) return
    mending = setInterval(async () => {
      if (await pusher.resume()) rest()
      else if (mending) toast('网络状态不佳', { icon: 'error' })
    }, pause)
  }
  function rest() {
    clearInterval(mending)
    mending = undefined
  }

  return {
    begin,
    arrived: () => arrived?.(),
    mend,
    rest,
    stop,
    pause: pusher.pause,
    resume: pusher.resume,
  }
}

export type Stream = ReturnType<typeof useStream>
