import { createHash } from 'node:crypto'
import { mkdir, writeFile } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { join } from 'node:path'
import { mostPictures } from '../src/api/common'
import { serveFile } from './files'
import { bodyOf } from './http'
import { granted, type Outcome, refuse } from './outcome'
import type { World } from './world'
import { openVideo } from './world/find/videos'
import { isUpload, originOf } from './ownUploads'

const folder = '.sandbox/uploads'

/** What may be kept, and what it is served as. Nothing that a browser would run. */
const types: Record<string, string> = {
  'image/jpeg': 'jpg',
  'image/png': 'png',
  'image/webp': 'webp',
  'image/gif': 'gif',
  'audio/mpeg': 'mp3',
  'audio/mp4': 'm4a',
  'audio/webm': 'weba',
  'audio/ogg': 'ogg',
  'audio/wav': 'wav',
  'video/mp4': 'mp4',
  'video/webm': 'webm',
  'video/quicktime': 'mov',
}

/** Phones go by a file's name. What it is shows by how it begins. */
const beginnings: Record<string, RegExp> = {
  image: /^(\xff\xd8\xff|\x89PNG|GIF8|RIFF.{4}WEBP)/s,
  video: /^(.{4}(ftyp|moov|mdat|wide|free|skip)|\x1aE\xdf\xa3)/s,
}
const begins = (bytes: Buffer, type: string) =>
  beginnings[type.split('/')[0]!]?.test(bytes.toString('latin1', 0, 12)) ?? true

export const uploadPath = '/corvex/common/upload'

/** Where the papers of merchants are sent. */
const paperPath = '/common/uploader'

/** Where the pictures of local stores are sent. */
const storePicturePath = '/common/uploadImg'

/** Videos go to a storage of their own. */
export const videoPath = '/corvex/video/upload'

export const uploadName = (bytes: Buffer, extension: string) =>
  `${createHash('sha256').update(bytes).digest('hex').slice(0, 32)}.${extension}`

/** Keeps the form field "file" under a name that follows from its contents, and tells its path and the other fields. */
async function receive(request: IncomingMessage, kind = '', refusal = 200) {
  const turnDown = (why: string) => refuse(why, 0, null, refusal)
  const body = await bodyOf(request, 100_000_000)
  const form = await new Response(body, {
    headers: { 'Content-Type': request.headers['content-type'] ?? '' },
  })
    .formData()
    .catch(() => turnDown('上传内容不完整'))
  const file = form.get('file')
  if (!(file instanceof File)) return turnDown('请选择文件')
  const extension = types[file.type.split(';')[0]!]
  if (!extension || !file.type.startsWith(kind)) return turnDown('不支持的文件类型')
  const bytes = Buffer.from(await file.arrayBuffer())
  if (!begins(bytes, file.type)) return turnDown('文件已损坏')
  const name = uploadName(bytes, extension)
  await mkdir(folder, { recursive: true })
  await writeFile(join(folder, name), bytes)
  return { url: `/upload/${name}`, form }
}

async function takeUpload(request: IncomingMessage) {
  const { url } = await receive(request)
  return granted({ url, fullurl: `${originOf(request)}/cdn${url}`, file_id: url.slice(8, 24) }, '上传成功')
}

/** Tells nothing but where the picture lies. */
async function takeStorePicture(request: IncomingMessage) {
  const { url } = await receive(request, 'image/')
  return granted({ url: `${originOf(request)}/cdn${url}` }, '上传成功')
}

/** Takes a video for which a place has been reserved. Its storage is another one, which refuses by the status. */
async function takeVideo(world: World, request: IncomingMessage) {
  const { url, form } = await receive(request, 'video/', 400)
  openVideo(world, form.get('key')).url = url
  return granted(null, '上传成功')
}

const takers: Record<string, (request: IncomingMessage) => Promise<Outcome>> = {
  [uploadPath]: takeUpload,
  [paperPath]: takeUpload,
  [storePicturePath]: takeStorePicture,
}

/** Where files are sent, each as a form of its own. */
export const filePaths = [...Object.keys(takers), videoPath]

/** Takes a file from somebody who has signed in. */
export function takeFile(world: World, path: string, request: IncomingMessage, me: () => unknown) {
  // Whoever knows the place that was reserved has signed in for that.
  if (path === videoPath) return takeVideo(world, request)
  me()
  return takers[path]!(request)
}

/** Pictures that a form brings have to lie here, and whoever is shown them loads them all. */
export const arePictures = (addresses: unknown): addresses is string[] =>
  Array.isArray(addresses) &&
  addresses.length <= mostPictures &&
  addresses.every(address => isUpload(address, 'image'))

/** Does a path name a picture on the own storage? */
export const isStored = (path: unknown): path is string =>
  typeof path === 'string' && /^\/upload\/[0-9a-f]{32}\.(jpg|png|webp|gif)$/.test(path)

/** Identity cards lie here, too. Nothing on the way may keep them, and phones only for the day. */
const caching = 'private, max-age=86400'

export async function serveUpload(name: string, request: IncomingMessage, response: ServerResponse) {
  const [, extension] = /^[0-9a-f]{32}\.(\w+)$/.exec(name) ?? []
  const type = Object.keys(types).find(type => types[type] === extension)
  return Boolean(type) && serveFile(join(folder, name), type!, request, response, caching)
}
