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

/** Puts a file where the server wants it and tells its address. What went wrong the user knows by then. */
export async function uploadFile(file: Blob, { quiet = false } = {}) {
  const target = await call('GET /corvex/common/uploadData', {})
  if (!ok(target)) return
  const { uploadurl, storage, multipart } = target.data
  const reply = await upload(uploadurl, file, storage === 'local' ? {} : multipart, quiet)
  return ok(reply) ? reply.data.fullurl : undefined
}
