import { call, ok, upload } from './request'

/** Lets the user choose pictures, or take one; none when they think better of it. */
export const pickPictures = (from: 'album' | 'camera', multiple = from === 'album') =>
  new Promise<File[]>(resolve => {
    const input = document.createElement('input')
    Object.assign(input, { type: 'file', accept: 'image/*', multiple })
    if (from === 'camera') input.capture = 'environment'
    input.onchange = () => resolve([...(input.files ?? [])])
    input.oncancel = () => resolve([])
    input.click()
  })

/** A picture in the size of a screen, with its measures: cameras make ten times as much as anybody sees. */
export async function fitPicture(file: File, longest = 1600) {
  const picture = await createImageBitmap(file)
  const scale = Math.min(1, longest / Math.max(picture.width, picture.height))
  const [w, h] = [Math.round(picture.width * scale), Math.round(picture.height * scale)]
  if (scale === 1) return { file, w, h }
  const canvas = Object.assign(document.createElement('canvas'), { width: w, height: h })
  canvas.getContext('2d')!.drawImage(picture, 0, 0, w, h)
  const fitted = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve, 'image/jpeg', 0.85))
  return { file: fitted ?? file, w, h }
}

/** Puts a file where the server wants it and tells its address. What went wrong the user knows by then. */
export async function uploadFile(file: Blob, { quiet = false } = {}) {
  const target = await call('GET /corvex/common/uploadData', {})
  if (!ok(target)) return
  const { uploadurl, storage, multipart } = target.data
  const reply = await upload(uploadurl, file, storage === 'local' ? {} : multipart, quiet)
  return ok(reply) ? reply.data.fullurl : undefined
}
