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

/** The game knows its player by the login token, which nobody but the game may see. */
export function withPlayer(link: string) {
  const { origin, protocol } = new URL(link)
  const safe = protocol === 'https:' || origin === location.origin
  const token = userinfo()?.token
  return safe && token && origin === new URL(settings.gameurl).origin ? link + token : link
}

/** Some sites refuse to be framed, and no browser frames a page in the clear within a secure one. */
export const needsWindow = (address: string) =>
  settings.framelessSites.some(site => address.startsWith(site)) ||
  (location.protocol === 'https:' && address.startsWith('http:'))
