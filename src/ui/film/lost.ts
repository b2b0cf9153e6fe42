import { onUnmounted, ref } from 'vue'
import { insist } from '@/platform/insist'

/**
 * What got lost of a film is asked for again by itself, as long as somebody waits for it: `load` brings it anew, and `lost`
 * is true until it has come.
 */
export function useLost(load: () => unknown, isAwaited: () => boolean) {
  const lost = ref(false)
  const asking = insist(() => isAwaited() && load())
  onUnmounted(asking.end)
  function lose() {
    lost.value = true
    if (isAwaited()) asking.note(false)
  }
  function found() {
    lost.value = false
    asking.note(true)
  }
  return { lost, lose, found }
}
