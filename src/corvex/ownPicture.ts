import { isOwn } from '@/platform/request'
import { liesAt, webAddress } from '@/platform/url'
import { settings } from '@/settings'
import { oss } from './pictures'

/**
 * The picture that a link names, if it lies on our servers. Anybody can make up a link, and what a page shows as a code or a
 * poster is taken for ours.
 */
export function ownPicture(path: unknown) {
  if (typeof path !== 'string' || !path) return
  const address = webAddress(oss(path).replace(/^\/\//, `${location.protocol}//`))
  return address && (liesAt(address, settings.cdnurl) || isOwn(new URL(address))) ? path : undefined
}
