import { ref } from 'vue'

/** What a button does: one run at a time, however often it is tapped. The button is always freed. */
export function useOnce<A extends unknown[]>(act: (...args: A) => Promise<unknown>) {
  const running = ref(false)
  const run = async (...args: A) => {
    if (running.value) return
    running.value = true
    try {
      await act(...args)
    } finally {
      running.value = false
    }
  }
  return [run, running] as const
}
