import type { Material } from '@/api/material'
import { inviteLink } from '@/components/share/share'
import { appstc } from '@/corvex'
import { readHtml } from '@/platform/html'

/** The words of a text with markup, line by line. */
export function wordsOf(html: string) {
  const text = readHtml(html)
  for (const end of text.querySelectorAll('br, p, div, li, h1, h2, h3, h4')) end.append('\n')
  return text.textContent
    .replaceAll('\u00a0', ' ')
    .replace(/\s*\n\s*/g, '\n')
    .trim()
}

/** What friends see of it before they open it. */
export const cardOf = ({ id, title, desc, content = '', share_img }: Partial<Material> = {}) => ({
  title: title || 'DovenaKTZ素材中心',
  text: desc || wordsOf(content),
  image: share_img || appstc('/qrcode/logo.png'),
  href: inviteLink('pages/user/xuexi/xuanchuanDetail', { id }),
})
