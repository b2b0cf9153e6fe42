import { ref } from 'vue'
import { run, type Page } from '@/platform/pages'

const threshold = 56

/**
 * Pulling a page down at its top. The room for the sign grows above the content instead of moving the content, so that
 * the page's fixed bars stay where they are.
 */
export function usePull(page: Page) {
  const distance = ref(0)
  const busy = ref(false)
  let from: number | undefined

  async function refresh() {
    busy.value = true
    distance.value = threshold
    try {
      await run(page, 'refresh')
    } finally {
      busy.value = false
      distance.value = 0
    }
  }

  const listeners = {
    touchstart: (event: TouchEvent) => {
      from = !busy.value && page.scroller!.scrollTop <= 0 ? event.touches[0]!.clientY : undefined
    },
    touchmove: (event: TouchEvent) => {
      if (from === undefined) return
      const pulled = event.touches[0]!.clientY - from
      if (pulled <= 0 && !distance.value) return
      if (event.cancelable) event.preventDefault()
      distance.value = Math.max(0, pulled) ** 0.85
    },
    touchend: () => {
      if (from === undefined || busy.value) return
      from = undefined
      if (distance.value >= threshold) void refresh()
      else distance.value = 0
    },
  }
  return { distance, busy, listeners }
}
