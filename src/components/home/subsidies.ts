import { computed, ref } from 'vue'
import { useAnswer } from '@/ui/lists/answer'
import { whileShown } from '@/platform/page'
import { questions } from './questions'

/** A long ticker gets its rows little by little: 30 at once, then 5 every 20 seconds while the page shows. */
export function useSubsidies() {
  const [all, ask] = useAnswer(...questions.subsidies, [])
  const count = ref(30)
  let shown = false
  let feed: ReturnType<typeof setInterval> | undefined

  whileShown(() => {
    shown = true
    return () => {
      shown = false
      clearInterval(feed)
    }
  })

  async function load() {
    if (!(await ask())) return
    clearInterval(feed)
    count.value = 30
    if (shown) feed = setInterval(append, 20_000)
  }

  function append() {
    if (count.value < all.value.length) count.value += 5
    else clearInterval(feed)
  }

  return [computed(() => all.value.slice(0, count.value)), load] as const
}
