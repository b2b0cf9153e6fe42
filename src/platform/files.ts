import type { StoredFile } from '@/api/common'
import { settings } from '@/settings'
import { endingOf } from './album'
import { choose, toast } from './feedback'
import { stack, topPage } from './pages'
import { fitPicture, lighten, type Outgoing } from './pictures'
import { call, isOwn, ok, type Reply, send, tell } from './request'
import { serverUrl, tokenHeader } from './wire'

/**
 * Files of a kind, such as "image"; none when the user thinks better of it, or has left the page meanwhile. Until the spring
 * of 2023, browsers didn't tell that a choice was cancelled: this never settles there, so hold nothing while it lasts.
 */
const pick = (kind: string, facts: Partial<HTMLInputElement>) =>
  new Promise<File[]>(resolve => {
    const page = topPage()
    const input = document.createElement('input')
    Object.assign(input, { type: 'file', accept: `${kind}/*`, ...facts })
    input.onchange = input.oncancel = () => {
      input.remove()
      resolve(page && stack.includes(page) ? [...(input.files ?? [])] : [])
    }
    input.hidden = true
    // Some phones forget a field that stands nowhere.
    document.body.append(input)
    input.click()
  })

/** Lets the user choose pictures, or take one. */
export const pickPictures = (from: 'album' | 'camera', multiple = from === 'album') =>
  pick('image', { multiple, ...(from === 'camera' && { capture: 'environment' }) })

/** Asks where one picture is to come from, and for the picture. */
export async function pickPicture() {
  const from = (['camera', 'album'] as const)[await choose(['拍照', '从相册选择'])]
  return from && (await pickPictures(from, false))[0]
}

export const pickVideo = async () => (await pick('video', {}))[0]

// Failures have been told.

/** Sends a file to where the server told to put it. `quiet` leaves it to the page to show that it has arrived. */
export async function upload(
  url: string,
  file: Outgoing,
  fields: Record<string, string> = {},
  quiet = false,
) {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) form.append(name, value)
  // Many servers go by the ending, and a picture that was drawn has no name.
  const name = file instanceof File ? file.name : 'file'
  form.append('file', file, name.includes('.') ? name : `${name}.${endingOf(file)}`)
  const target = new URL(url, settings.appurl)
  const headers = isOwn(target) ? tokenHeader() : {}
  const reply = (await send(target, { method: 'POST', headers, body: form })) as Reply<StoredFile>
  if (reply.status !== 200) tell(reply, { icon: 'error' })
  else if (!quiet) toast('成功', { icon: 'success' })
  if (!ok(reply)) return
  const { url: path = '', fullurl } = reply.data
  const address = /^https?:/.test(path) ? path : `${settings.cdnurl}/${path.replace(/^\//, '')}`
  return { ...reply.data, fullurl: fullurl || address }
}

/** Puts a file where the server wants it, and tells its address. */
export async function uploadFile(file: Blob, { quiet = false } = {}) {
  // Recordings tell nobody where they were made.
  const ready = file.type.startsWith('audio/') ? (file as Outgoing) : (await fitPicture(file))?.file
  const target = ready && (await call('GET /corvex/common/uploadData', {}))
  if (!target || !ok(target)) return
  const { uploadurl, storage, multipart } = target.data
  return (await upload(uploadurl, ready, storage === 'local' ? {} : multipart, quiet))?.fullurl
}

/** Uploads a picture of a local store or its goods: these have a place of their own. */
export async function uploadStorePicture(file: Blob) {
  const picture = await fitPicture(file)
  return picture && (await upload(serverUrl('/common/uploadImg'), picture.file, {}, true))?.url
}

/** Uploads a merchant's paper under its code. `size` is that of the photo that it was cut from. */
export async function uploadPaper(file: Blob, type: string, size?: number) {
  const paper = await lighten(file, size)
  return paper && (await upload(serverUrl('/common/uploader'), paper.file, { type }, true))
}
