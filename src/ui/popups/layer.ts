import { useGlobalZIndex } from 'vant'
import { computed, ref, watch } from 'vue'
import { holdTaps } from '@/platform/motion'

/**
 * The attributes of what covers the screen: `<section v-bind="layer" aria-label="…">`. It takes its place from the counter of
 * Vant's popups, so that the newest of all lies on top, which is also what the back button closes.
 */
export function useLayer(isOpen: () => boolean = () => true) {
  const zIndex = ref<number>()
  // Much of it comes by itself, while people are tapping something else.
  watch(
    isOpen,
    (open, before) => {
      if (open) zIndex.value = useGlobalZIndex()
      if (open || before) holdTaps()
    },
    { immediate: true },
  )
  return computed(() => ({
    role: 'dialog',
    'aria-modal': true,
    tabindex: -1,
    style: { zIndex: zIndex.value, outline: 'none' },
  }))
}
