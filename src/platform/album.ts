import { now } from './clock'
import { environment } from './environment'
import { ask, notify, toast } from './feedback'
import { wait } from './wait'

const apple = /iPhone|iPad|iPod/.test(navigator.userAgent)

/**
 * In WeChat only the person can save something. They are told how, and nothing has to be fetched for that. Videos can't be
 * saved there at all.
 */
export function isLeftToPerson(withVideos = false) {
  if (environment !== 'wechat') return false
  if (withVideos) toast('长按图片即可保存\n保存视频请点右上角的 ··· 用浏览器打开', { duration: 4000 })
  else toast('长按图片即可保存')
  return true
}

/**
 * Saves pictures and videos on the phone, and tells where that fails. Apple's phones keep them in the album only when they
 * are shared to there, the others when they are downloaded.
 */
export async function saveToAlbum(...media: Blob[]) {
  if (isLeftToPerson()) return false
  const files = media.map(
    (file, index) => new File([file], `dovena-${now()}-${index + 1}.${endingOf(file)}`, { type: file.type }),
  )
  if (apple && navigator.canShare?.({ files })) return share(files)
  for (const [index, file] of files.entries()) {
    // Browsers drop some of those that come at once.
    if (index) await wait(300)
    download(file)
  }
  return true
}

/** A tap counts for some seconds only. Where the files took longer to come, they wait here for another. */
async function share(files: File[], isLast = false): Promise<boolean> {
  try {
    await navigator.share({ files })
    return true
  } catch (error) {
    const isLate = error instanceof DOMException && error.name === 'NotAllowedError'
    const question = { title: '已下载完成', content: '现在保存到相册吗？', confirmText: '保存' }
    if (isLate && !isLast && (await ask(question))) return share(files, true)
    toast('没有保存到相册，请重试')
    return false
  }
}

const tellRefusal = () => notify('保存图片失败，请检查权限设置')

/** Saves the picture at an address, and says how that went. */
export async function savePicture(address: string, tellFailure: () => unknown = tellRefusal) {
  if (isLeftToPerson()) return
  try {
    const answer = await fetch(address)
    if (!answer.ok) throw new Error(answer.statusText)
    if (await saveToAlbum(await answer.blob())) toast('保存成功', { icon: 'success' })
  } catch {
    await tellFailure()
  }
}

/** Leaves it where the browser puts files. */
export function download(file: File) {
  const href = URL.createObjectURL(file)
  Object.assign(document.createElement('a'), { href, download: file.name }).click()
  setTimeout(() => URL.revokeObjectURL(href), 60_000)
}

/** How the name of such a file ends. */
export const endingOf = ({ type }: Blob) =>
  type.split(/[/+;]/)[1]?.replace('jpeg', 'jpg').replace('quicktime', 'mov') ?? 'jpg'
