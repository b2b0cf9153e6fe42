import { ref, watch } from 'vue'
import { lateView } from '@/platform/late'
import { drawn } from '@/platform/wait'

/** The description lies below the screen, and brings what cleans it. */
export const Description = lateView(() => import('@/ui/basic/RichText.vue'))

/** Have the goods been drawn? What nobody sees at once comes after that. */
export function useDrawn(goods: () => unknown) {
  const isDrawn = ref(false)
  watch(
    goods,
    async found => {
      if (!found) return
      await drawn()
      isDrawn.value = true
    },
    { immediate: true },
  )
  return isDrawn
}
