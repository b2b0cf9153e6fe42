import { useTemplateRef } from 'vue'

/** How many rows of a wheel show. The chosen one is in the middle, and has to be in sight on a low screen, too. */
export const visibleRows = () => (innerHeight > 480 ? 6 : 3)

/**
 * Wheels run on for a moment after a flick. Whoever reads them waits for `settle`:
 * `<Picker ref="picker" @confirm="settled" />`.
 */
export function useSettle<Wheels extends { confirm(): unknown }>() {
  const picker = useTemplateRef<Wheels>('picker')
  let settled: (() => void) | undefined
  const settle = () =>
    new Promise<void>(resolve => {
      settled = resolve
      picker.value?.confirm()
    })
  return { picker, settle, settled: () => settled?.() }
}
