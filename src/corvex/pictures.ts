import avatar from '@/static/avatar.svg'
import { servers } from '@/servers'
import type { OwnPicture } from '@/static/pictures'

const transparent = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw=='
const missing = '/assets/addons/corvex/img/common/img_default3x.png'

/**
 * The address of a picture, sized for a box; a side of 0 is free. Only web addresses, files at hand and paths on the
 * storage count.
 */
export function oss(
  path: string | undefined,
  width = 0,
  height = 0,
  scale: 1 | 2 = 2,
  empty?: 'avatar' | 'transparent',
  format?: 'png',
) {
  if (!path)
    return empty === 'avatar' ? avatar : empty === 'transparent' ? transparent : servers.cdnurl + missing
  if (/^(https?:|blob:|data:image\/|\/\/)/i.test(path)) return path
  const url = new URL(servers.cdnurl + (path.startsWith('/') ? '' : '/') + path)
  if (width) url.searchParams.set('w', String(width * scale))
  if (height) url.searchParams.set('h', String(height * scale))
  if (format) url.searchParams.set('f', format)
  return url.href
}

/**
 * A picture that the operator has chosen as a ground, for `background-image`. There may be none. Its address may come from a
 * link, and names no second one.
 */
export const backdrop = (path: string | undefined, width = 0, height = 0) =>
  path
    ? `url("${oss(path, width, height, 1, undefined, 'png').replace(/["\\\s]/g, encodeURIComponent)}")`
    : 'none'

/** A picture of the app's own set on the storage. */
export const appstc = (path: OwnPicture) => `${servers.cdnurl}/assets/addons/corvex/img${path}`

/** The ground of the avatar page. */
export const maks = () => appstc('/common/mask.png')

/** Somebody's picture, for a circle of so many px; a face is one in a row. */
export const portrait = (avatar?: string, size = 52) => oss(avatar, size, size, 2, 'avatar')
export const face = (avatar?: string) => portrait(avatar, 30)

/** Goods in a row. */
export const rowPicture = ({ image }: { image: string }) => oss(image, 125, 125)

/** Goods in one of two columns. */
export const tilePicture = ({ image }: { image: string }) => oss(image, 180)

/** As wide as the screen, in a gallery. */
export const galleryPicture = (image: string) => oss(image, 400)
