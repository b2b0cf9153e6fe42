import { fitPicture } from './pictures'
import { call, ok, upload } from './request'
import { serverUrl } from './wire'

/** Files of a kind, such as "image"; none when the user thinks better of it. */
const pick = (kind: string, facts: Partial<HTMLInputElement>) =>
  new Promise<File[]>(resolve => {
    const input = document.createElement('input')
    Object.assign(input, { type: 'file', accept: `${kind}/*`, ...facts })
    input.onchange = input.oncancel = () => {
      input.remove()
      resolve([...(input.files ?? [])])
    }
    input.hidden = true
    // Some phones forget a field that stands nowhere.
    document.body.append(input)
    input.click()
  })

/** Lets the user choose pictures, or take one. */
export const pickPictures = (from: 'album' | 'camera', multiple = from === 'album') =>
  pick('image', { multiple, ...(from === 'camera' && { capture: 'environment' }) })

export const pickVideo = async () => (await pick('video', {}))[0]

/** Photos are as large as a screen. */
const fitted = async (file: Blob) =>
  /^image\/(?!gif)/.test(file.type) ? (await fitPicture(file)).file : file

/** Puts a file where the server wants it, and tells its address. Failures have been told. */
export async function uploadFile(file: Blob, { quiet = false } = {}) {
  const target = await call('GET /corvex/common/uploadData', {})
  if (!ok(target)) return
  const { uploadurl, storage, multipart } = target.data
  const reply = await upload(uploadurl, await fitted(file), storage === 'local' ? {} : multipart, quiet)
  return ok(reply) ? reply.data.fullurl : undefined
}

/** Uploads a picture of a local store or its goods: these have a place of their own. */
export async function uploadStorePicture(file: Blob) {
  const reply = await upload(serverUrl('/common/uploadImg'), await fitted(file), {}, true)
  return ok(reply) ? reply.data.url : undefined
}
