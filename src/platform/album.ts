import { environment } from './environment'
import { toast } from './feedback'

const apple = /iPhone|iPad|iPod/.test(navigator.userAgent)

/**
 * Saves a picture or a video on the phone. Apple's phones keep it in the album only when it is shared to there, the
 * others when it is downloaded; in WeChat only the person can do it.
 */
export async function saveToAlbum(file: Blob, name = `dovena-${Date.now()}.${endingOf(file)}`) {
  if (environment === 'wechat') {
    toast('长按图片即可保存')
    return false
  }
  const files = [new File([file], name, { type: file.type })]
  if (apple && navigator.canShare?.({ files }))
    return navigator.share({ files }).then(
      () => true,
      () => false,
    )
  const link = Object.assign(document.createElement('a'), { href: URL.createObjectURL(file), download: name })
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
  return true
}

const endingOf = ({ type }: Blob) =>
  type.split(/[/+;]/)[1]?.replace('jpeg', 'jpg').replace('quicktime', 'mov') ?? 'jpg'
