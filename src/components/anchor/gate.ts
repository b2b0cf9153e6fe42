import { liesAt, webAddress } from '@/platform/url'
import { settings } from '@/settings'

/** Where the stream goes. An address from a link counts only on the streams' own server. */
export function gateOf(given: string, linked = '') {
  const whole = (address: string) => (address.startsWith('/') ? settings.streamurl + address : address)
  const wished = webAddress(whole(linked))
  return linked && wished && liesAt(wished, settings.streamurl) ? wished : whole(given)
}
