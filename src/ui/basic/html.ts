import DOMPurify from 'dompurify'
import { oss } from '@/corvex'
import { frameRights } from '@/platform/outside'

const purifier = DOMPurify(window)

/** What pictures and videos keep: their address. They are as wide as the text, whatever an editor gave them. */
const media: Record<string, (src: string) => Record<string, string>> = {
  IMG: src => ({ alt: '', style: 'display: block; max-width: 100%;', src: oss(src, 500), loading: 'lazy' }),
  VIDEO: src => ({ style: 'width: 100%;', controls: '', width: '350', src }),
  // The players of video sites.
  IFRAME: src => ({ class: 'note-video-clip', sandbox: frameRights(src), allowfullscreen: '', src }),
}

/** Of the text that is being cleaned. */
const films = new Set<Element>()

purifier.addHook('afterSanitizeAttributes', element => {
  if (element.tagName === 'VIDEO') films.add(element)
  const src = element.getAttribute('src')
  const attributes = src && media[element.tagName]?.(src)
  if (!attributes) return
  for (const name of element.getAttributeNames()) element.removeAttribute(name)
  for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, value)
})

const fields = ['input', 'textarea', 'select', 'option', 'datalist', 'button']

/** HTML from outside without anything that could act, fit for a phone. Only the operator's own may hold frames. */
export function cleanHtml(html: string, frames = false) {
  const clean = purifier.sanitize(html, {
    USE_PROFILES: { html: true },
    // A popover lies over everything, wherever it comes from.
    FORBID_ATTR: ['popover', 'popovertarget', 'popovertargetaction', 'autoplay'],
    // Nobody is asked for a password in the app's name.
    FORBID_TAGS: ['style', 'form', ...fields, ...(frames ? [] : ['iframe'])],
    ADD_TAGS: ['iframe'],
  })
  // Browsers never give back a document in which a video with controls stands.
  for (const film of films) film.remove()
  films.clear()
  return clean
}
