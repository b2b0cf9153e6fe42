import { ref } from 'vue'
import { run, type Page } from '@/platform/pages'
import { wait } from '@/platform/wait'

const threshold = 56

/**
 * Pulling a page down at its top. The room for the sign grows above the content instead of moving the content, so that
 * the page's fixed bars stay where they are.
 */
export function usePull(page: Page) {
  const distance = ref(0)
  const busy = ref(false)
  let from: Touch | undefined

  async function refresh() {
    busy.value = true
    distance.value = threshold
    try {
      // However quick the answer, one sees that something was done.
      await Promise.all([run(page, 'refresh'), wait(500)])
    } finally {
      busy.value = false
      distance.value = 0
    }
  }

  const listeners = {
    touchstart: ({ target, touches }: TouchEvent) => {
      const over = (target as Element).closest('[role=dialog], .van-overlay')
      from = !over && !busy.value && page.scroller!.scrollTop <= 0 ? touches[0] : undefined
    },
    touchmove: (event: TouchEvent) => {
      if (!from) return
      const { clientX, clientY } = event.touches[0]!
      const pulled = clientY - from.clientY
      if (!distance.value && pulled <= Math.abs(clientX - from.clientX)) return
      if (event.cancelable) event.preventDefault()
      distance.value = Math.max(0, pulled) ** 0.85
    },
    touchend: () => {
      if (!from) return
      from = undefined
      if (distance.value >= threshold) void refresh()
      else distance.value = 0
    },
    touchcancel: () => {
      from = undefined
      if (!busy.value) distance.value = 0
    },
  }
  return { distance, busy, listeners }
}
