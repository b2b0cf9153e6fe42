import { oss } from '@/corvex/pictures'

/** Pictures and videos of a document as wide as its text, without anything else that the editor gave them. */
export function fitMedia(html: string) {
  const { body } = new DOMParser().parseFromString(html, 'text/html')
  for (const element of body.querySelectorAll('img, video')) {
    const src = element.getAttribute('src')
    if (!src) continue
    for (const name of element.getAttributeNames()) element.removeAttribute(name)
    const attributes = element.localName === 'img' ? picture(src) : video(src)
    for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, value)
  }
  return body.innerHTML
}

const picture = (src: string) => ({ style: 'display: block; max-width: 100%;', src: oss(src, 500) })
const video = (src: string) => ({ style: 'width: 100%;', controls: '', width: '350', src })
