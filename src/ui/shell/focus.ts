import { watch } from 'vue'
import { held, moving } from '@/platform/motion'

// Whoever has a keyboard, or hears the app, finds what has opened over a page, and their place once it has closed.

/**
 * What somebody has reached by keyboard. Nothing else gets the focus back: a field would raise the phone's keyboard, and
 * scanners of codes send Enter, which would tap a button once more.
 */
let place: HTMLElement | undefined
let isOpen = false

/** What lies over all pages comes before what lies on one. */
const height = (layer: HTMLElement) => Number(layer.style.zIndex) + (layer.closest('.page') ? 0 : 1e6)

const topLayer = () =>
  [...document.querySelectorAll<HTMLElement>('[role=dialog]')]
    .filter(layer => layer.getClientRects().length && !layer.closest('[aria-hidden]'))
    .sort((one, other) => height(other) - height(one))[0]

const give = (element?: HTMLElement) => element?.focus({ preventScroll: true })

addEventListener('focusin', ({ target }) => {
  const element = target as HTMLElement
  if (element.closest('[role=dialog]')) return
  const isReached = element.matches(':focus-visible:not(input, textarea, [contenteditable])')
  const layer = isReached && isOpen && !held.value ? topLayer() : undefined
  // Behind its last button comes its first one again, and nothing of the page below.
  if (layer?.ariaModal === 'true') give(layer)
  else place = isReached ? element : undefined
})

function follow() {
  const layer = topLayer()
  const { activeElement, body } = document
  if (layer && !layer.contains(activeElement)) give(layer)
  if (!layer && isOpen && activeElement === body && place?.closest('[data-top]')) give(place)
  isOpen = Boolean(layer)
}

watch(
  () => held.value || moving.value,
  isBusy => isBusy || follow(),
  { immediate: true, flush: 'post' },
)
