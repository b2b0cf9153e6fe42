import { useTemplateRef } from 'vue'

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
