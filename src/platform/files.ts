import { fitPicture } from './pictures'
import { call, ok, upload } from './request'

/** Lets the user choose pictures, or take one; none when they think better of it. */
export const pickPictures = (from: 'album' | 'camera', multiple = from === 'album') =>
  new Promise<File[]>(resolve => {
    const input = document.createElement('input')
    Object.assign(input, { type: 'file', accept: 'image/*', multiple })
    if (from === 'camera') input.capture = 'environment'
    input.onchange = input.oncancel = () => {
      input.remove()
      resolve([...(input.files ?? [])])
    }
    input.hidden = true
    // Some phones forget a field that stands nowhere.
    document.body.append(input)
    input.click()
  })

/** Puts a file where the server wants it, a photo as large as a screen, and tells its address. Failures have been told. */
export async function uploadFile(file: Blob, { quiet = false } = {}) {
  const target = await call('GET /corvex/common/uploadData', {})
  if (!ok(target)) return
  const { uploadurl, storage, multipart } = target.data
  const ready = /^image\/(?!gif)/.test(file.type) ? (await fitPicture(file)).file : file
  const reply = await upload(uploadurl, ready, storage === 'local' ? {} : multipart, quiet)
  return ok(reply) ? reply.data.fullurl : undefined
}
