import { withQuery } from '@/platform/url'
import { settings } from '@/settings'
import { userinfo } from '@/store/user'

/** The address that another page has handed over as JSON text. Only web pages are shown. */
export function readAddress(text = '') {
  try {
    const { href, protocol } = new URL(JSON.parse(text))
    return /^https?:$/.test(protocol) ? href : undefined
  } catch {
    return undefined
  }
}

/**
 * The game and the edition for businesses know who comes by the login token, which nobody else may see. The game wants
 * it only where `type` says that somebody plays.
 */
export function withLogin(link: string, type?: string) {
  const { origin, protocol } = new URL(link)
  const token = userinfo()?.token
  if (!token || (protocol !== 'https:' && origin !== location.origin)) return link
  if (link.startsWith(settings.shangwuurl)) return withQuery(link, { token })
  return type === 'fish' && origin === new URL(settings.gameurl).origin ? link + token : link
}

/** Some sites refuse to be framed, and no browser frames a page in the clear within a secure one. */
export const needsWindow = (address: string) =>
  settings.framelessSites.some(site => address.startsWith(site)) ||
  (location.protocol === 'https:' && address.startsWith('http:'))
