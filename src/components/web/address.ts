import { liesAt, parseJson, webAddress, withQuery } from '@/platform/url'
import { settings } from '@/settings'
import { userinfo } from '@/store/user'

/** The address that another page has handed over as JSON text. Only web pages are shown. */
export const readAddress = (text?: string) => webAddress(parseJson<string>(text) ?? '')

/**
 * The game and the edition for businesses know who comes by the login token, which nobody else may see. The game wants
 * it only where `type` says that somebody plays.
 */
export function withLogin(link: string, type?: string) {
  const token = userinfo()?.token
  if (!token) return link
  if (liesAt(link, settings.shangwuurl)) return withQuery(link, { token })
  return type === 'fish' && liesAt(link, settings.gameurl) ? link + token : link
}
