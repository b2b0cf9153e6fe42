import { ref, shallowRef } from 'vue'
import type { Page } from './pages'

/** While pages move: those that are closed already and can still be seen. */
export const moving = shallowRef<Page[]>()

/** So many ms after what is drawn next has been seen. A slow phone takes longer for that than anybody between two taps. */
const onceSeen = (act: () => void, time: number) =>
  requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(act, time)))

/** A new page comes over the old one. One that is left goes the other way, unless the phone shows that itself. */
export function move(
  before: Page,
  top: Page,
  { opens, closes, leaves }: Record<'opens' | 'closes' | 'leaves', boolean>,
) {
  before.motion = leaves && !before.window.overlay ? 'leave' : undefined
  top.motion = opens ? (top.window.enter ?? 'slide') : undefined
  if (!opens && !closes) return
  // Of several that close in a row, the ones above are still in sight.
  const pages = (moving.value = closes ? [before, ...(moving.value ?? [])] : [])
  onceSeen(() => moving.value === pages && (moving.value = undefined), 250)
}

/** While something has just opened over a page, or closed, and nothing can be touched yet. */
export const held = ref(false)

let ready = 0

/**
 * A second quick tap would hit what has opened under the finger, or what lies below that. What has to be read first takes
 * longer, in ms.
 */
export function holdTaps(time = 400) {
  const end = performance.now() + time
  if (end < ready) return
  ready = end
  held.value = true
  onceSeen(() => ready === end && (held.value = false), time)
}
