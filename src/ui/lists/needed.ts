import { onUnmounted, ref } from 'vue'
import { insist } from '@/platform/insist'

/** Figures that a page can't do without: what got lost is asked for again. `isLost` tells that none could be had. */
export function useNeeded(...asks: (() => Promise<boolean>)[]) {
  const isLost = ref(false)
  const { note, end } = insist(load)
  onUnmounted(end)

  async function load() {
    const found = await Promise.all(asks.map(ask => ask()))
    isLost.value = !found.some(Boolean)
    note(found.every(Boolean))
  }
  return { isLost, load }
}
