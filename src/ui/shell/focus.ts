import { watch } from 'vue'
import { feedback } from '@/platform/feedback'
import { held, moving } from '@/platform/motion'
import { uncover } from '@/platform/pages'

// Whoever has a keyboard, or hears the app, finds what has opened over a page, and their place once it has closed.

/**
 * What somebody has reached by keyboard. Nothing else gets the focus back: a field would raise the phone's keyboard, and
 * scanners of codes send Enter, which would tap a button once more.
 */
let place: HTMLElement | undefined
let isOpen = false

/** What lies over all pages comes before what lies on one. */
const height = (layer: HTMLElement) => Number(layer.style.zIndex) + (layer.closest('.page') ? 0 : 1e6)

/** What is on its way out counts no more, however long a slow phone takes for it. */
const topLayer = () =>
  [...document.querySelectorAll<HTMLElement>('[role=dialog]:not([class*=-leave-active])')]
    .filter(layer => layer.getClientRects().length && !layer.closest('[aria-hidden]'))
    .sort((one, other) => height(other) - height(one))[0]

const give = (element?: HTMLElement) => element?.focus({ preventScroll: true })

const ways = ':is([role=link], [role=button], [role=switch], [role=tab], [role=menuitemradio])'
/** Fields also get the focus by themselves, as those of a page that is still on its way. */
let isTabbing = false

/** Cards, rows and options are nothing to a browser: whoever has a keyboard reaches them all the same, and opens them. */
addEventListener('keydown', event => {
  const { key, target, repeat } = event
  isTabbing = key === 'Tab'
  if (isTabbing)
    for (const way of document.querySelectorAll<HTMLElement>(ways))
      way.tabIndex = way.closest('[aria-hidden=true]') ? -1 : 0
  // It also ends a word that is being put together, of which Safari tells by the code alone.
  const isTyping = event.isComposing || event.keyCode === 229
  if (key === 'Escape' && isOpen && !held.value && !repeat && !isTyping) uncover()
  const element = target as HTMLElement
  const taps = key === 'Enter' || (key === ' ' && !element.matches('[role=link]'))
  if (!taps || !element.matches(`${ways}:not(button)`)) return
  // A space would move the page as well.
  event.preventDefault()
  if (!repeat) element.click()
})

// An open keyboard would reach below a mask. The next words to search for may be typed while goods are on their way.
addEventListener('beforeinput', event => {
  const isSearch = (event.target as HTMLElement).matches('[type=search]')
  if (feedback.mask !== undefined && !isSearch) event.preventDefault()
})

addEventListener('focusin', ({ target }) => {
  const element = target as HTMLElement
  // Tab would still find its way into a page that has just been covered.
  if (isTabbing && element.closest('.asleep')) {
    const top = document.querySelector<HTMLElement>('.page[data-top]')!
    top.tabIndex = -1
    return give(top)
  }
  // Outside the app stands only what holds the keyboard for a page that is on its way.
  if (element.closest('[role=dialog]') || !element.closest('.frame')) return
  const isReached = element.matches(':focus-visible')
  const layer = isReached && isOpen && !held.value ? topLayer() : undefined
  // Behind its last button comes its first one again, and nothing of the page below, where nobody sees what they type.
  if (layer?.ariaModal === 'true') give(layer)
  else place = isReached && !element.matches('input, textarea, [contenteditable]') ? element : undefined
})

function follow() {
  const layer = topLayer()
  const active = document.activeElement as HTMLElement
  if (layer && !layer.contains(active)) give(layer)
  if (!layer && isOpen) {
    // Safari leaves it in what has closed, and the keyboard with it.
    if (active.closest('[role=dialog]')) active.blur()
    if (document.activeElement === document.body && place?.closest('[data-top]')) give(place)
  }
  isOpen = Boolean(layer)
}

watch(
  () => held.value || moving.value,
  isBusy => isBusy || follow(),
  { immediate: true, flush: 'post' },
)
