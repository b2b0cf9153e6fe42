import { ref, watch } from 'vue'
import { lateView } from '@/platform/late'
import { drawn } from '@/platform/wait'

export const GoodsDetails = lateView(() => import('./GoodsDetails.vue'))
export const GoodsGains = lateView(() => import('./GoodsGains.vue'))
export const GoodsSheets = lateView(() => import('./GoodsSheets.vue'))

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
