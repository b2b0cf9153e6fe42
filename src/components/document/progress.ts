import { onUnmounted, ref } from 'vue'

/** A loading bar that moves by itself, since nobody knows how long an answer takes. 0 hides it. */
export function useProgress() {
  const progress = ref(0)
  let running = true
  const timer = setInterval(step, 100)

  function step() {
    progress.value += 2
    if (progress.value < 100) return
    progress.value = 0
    stop()
  }

  function stop() {
    running = false
    clearInterval(timer)
  }

  /** The answer is there: the bar runs out. */
  function finish() {
    if (running) progress.value = 90
  }

  step()
  onUnmounted(stop)
  return { progress, finish }
}
