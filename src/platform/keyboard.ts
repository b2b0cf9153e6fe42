import { onScopeDispose, ref } from 'vue'

/**
 * How many px at the bottom the phone's keyboard covers. Browsers would push the whole page up to keep the cursor in
 * sight; a page that makes room by itself stays where it is.
 */
export function useKeyboard() {
  const height = ref(0)
  const viewport = window.visualViewport
  function measure() {
    const covered = Math.round(innerHeight - viewport!.height * viewport!.scale)
    height.value = covered > 100 ? covered : 0
    scrollTo(0, 0)
  }
  viewport?.addEventListener('resize', measure)
  onScopeDispose(() => viewport?.removeEventListener('resize', measure))
  return height
}

/**
 * Phones show their keyboard only for a field that is focused by the tap itself. This one, out of sight, holds it until
 * the page that was asked for focuses its own.
 */
export function raiseKeyboard() {
  const holder = document.createElement('input')
  holder.style.cssText = 'position: fixed; top: 0; opacity: 0; font-size: 16px; pointer-events: none'
  holder.onblur = () => holder.remove()
  document.body.append(holder)
  holder.focus({ preventScroll: true })
  setTimeout(() => holder.blur(), 3000)
}
