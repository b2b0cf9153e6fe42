import { oss } from '@/corvex/pictures'
import { isLeftToPerson, saveToAlbum } from '@/platform/album'
import { toast, whileLoading } from '@/platform/feedback'
import { readHtml } from '@/platform/html'

/** The addresses of the pictures or the videos in a document, from top to bottom. */
export const mediaIn = (html: string, kind: 'img' | 'video') =>
  [...readHtml(html).querySelectorAll(kind)].flatMap(
    element => element.getAttribute('src') ?? element.querySelector('source')?.getAttribute('src') ?? [],
  )

const fetchFile = async (address: string) => {
  const answer = await fetch(oss(address)).catch(() => undefined)
  return answer?.ok ? answer.blob() : undefined
}

/** Saves pictures in their order, up to the first that doesn't arrive. */
export async function savePictures(addresses: string[]) {
  if (isLeftToPerson()) return
  const files: Blob[] = []
  for (const address of addresses) {
    const file = await fetchFile(address)
    if (!file) break
    files.push(file)
  }
  if (files.length && !(await saveToAlbum(...files))) return
  if (files.length < addresses.length) return toast('下载失败', { duration: 1500 })
  toast('保存成功', { icon: 'success', duration: 1500 })
}

/**
 * Saves everything that can be seen in a document on the phone, and pictures that go with it. What doesn't arrive doesn't
 * keep the rest.
 */
export async function saveMedia(html: string, pictures: string[] = []) {
  const videos = mediaIn(html, 'video')
  const addresses = [...new Set([...pictures, ...mediaIn(html, 'img'), ...videos])]
  if (!addresses.length || isLeftToPerson(videos.length > 0)) return
  const files = await whileLoading('保存中...', Promise.all(addresses.map(fetchFile)))
  const arrived = files.filter(file => file !== undefined)
  if (!arrived.length) return toast('保存失败')
  if (!(await saveToAlbum(...arrived))) return
  const names = new Set(arrived.map(file => (file.type.startsWith('video/') ? '视频' : '图片')))
  const lost = addresses.length - arrived.length
  const lines = [...[...names].map(name => `${name}保存成功`), ...(lost ? [`${lost}个下载失败`] : [])]
  toast(lines.join('\n'), { icon: 'success' })
}
