import { onUnmounted, ref } from 'vue'

/** Seconds that run out by the clock, even when the phone has slept in between. */
export function useCountdown(done?: () => void) {
  const seconds = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)

  function start(count: number) {
    stop()
    let left = count * 1000
    let last = Date.now()
    seconds.value = Math.max(0, Math.round(count))
    timer = setInterval(() => {
      const time = Date.now()
      // Somebody may put the clock back meanwhile.
      left -= Math.max(0, time - last)
      last = time
      seconds.value = Math.max(0, Math.round(left / 1000))
      // The last half second counts: whoever asks the server then would come too early.
      if (left > 0) return
      stop()
      done?.()
    }, 1000)
  }

  onUnmounted(stop)
  return { seconds, start, stop }
}
