import { onUnmounted, shallowRef, type ShallowRef } from 'vue'
import { insist } from '@/platform/insist'
import { type Fault, unreached } from './load'

/**
 * Figures that a page can't do without: what got lost is asked for again. The `fault` that comes back tells why none of them
 * could be had, as the one that is given does, and stays while they are asked for again.
 */
export function useNeeded(asks: (() => Promise<boolean>)[], why?: ShallowRef<Fault | undefined>) {
  const fault = shallowRef<Fault>()
  const { note, end } = insist(load)
  onUnmounted(end)

  async function load() {
    const found = await Promise.all(asks.map(ask => ask()))
    fault.value = found.some(Boolean) ? undefined : (why?.value ?? unreached)
    note(found.every(Boolean))
  }
  return { fault, load }
}
