import { onUnmounted, ref } from 'vue'

/** Seconds that run out by the clock, even when the phone has slept in between. */
export function useCountdown(done?: () => void) {
  const seconds = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)

  function start(count: number) {
    stop()
    const end = Date.now() + count * 1000
    seconds.value = Math.max(0, Math.round(count))
    timer = setInterval(() => {
      seconds.value = Math.max(0, Math.round((end - Date.now()) / 1000))
      // The last half second counts: whoever asks the server then would come too early.
      if (Date.now() < end) return
      stop()
      done?.()
    }, 1000)
  }

  onUnmounted(stop)
  return { seconds, start, stop }
}
