import type { ObjectDirective } from 'vue'

/** Browsers know how to do it since 2024, iPhones since the end of 2025. */
const isKnown = CSS.supports('field-sizing', 'content')

/** A field without a height tells how much its text needs. What is around it keeps its own, or the page would jump. */
function fit(field: HTMLTextAreaElement) {
  const around = field.parentElement!
  around.style.minHeight = `${around.offsetHeight}px`
  field.style.height = '0'
  field.style.height = `${field.scrollHeight}px`
  around.style.minHeight = ''
}

/** Also once it shows, or has become narrower. */
const watcher = new ResizeObserver(entries =>
  requestAnimationFrame(() => entries.forEach(({ target }) => fit(target as HTMLTextAreaElement))),
)

/** Makes a field as high as its text. */
export const vGrowing: ObjectDirective<HTMLTextAreaElement> = isKnown
  ? { created: field => field.style.setProperty('field-sizing', 'content') }
  : { mounted: field => watcher.observe(field), updated: fit, unmounted: field => watcher.unobserve(field) }
