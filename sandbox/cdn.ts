import type { IncomingMessage, ServerResponse } from 'node:http'
import { fileURLToPath } from 'node:url'
import encode from 'qr'
import { drawCode } from './counterCodes'
import { serveFile } from './files'
import { sendText } from './http'
import { servePackage } from './packages'
import { ownPictures } from './ownPictures'
import { picture } from './pictures'
import { serveUpload } from './uploads'

/**
 * Uploaded files, packages of the app, demo videos with their covers, animations of gifts, and demo pictures; a neutral
 * picture for all else. A size asked for in the query needs no heed, but that a square shows only the picture of a tile,
 * without its words.
 */
export async function serveCdn(request: IncomingMessage, response: ServerResponse) {
  const { pathname, searchParams } = new URL(request.url ?? '', 'http://sandbox')
  const isSquare = searchParams.has('w') && searchParams.get('w') === searchParams.get('h')
  const path = decodeURIComponent(pathname.slice('/cdn'.length)).replace(
    /^\/demo\/tile\/([\w-]+)\/.*/,
    isSquare ? '/demo/face/$1.svg' : '$&',
  )
  if (path.startsWith('/upload/') && (await serveUpload(path.slice('/upload/'.length), request, response)))
    return
  if (path.startsWith('/demo/release/')) return servePackage(response)
  const [, store, model] = /^\/code\/(\d+)-([12])\.png$/.exec(path) ?? []
  if (store) {
    response.writeHead(200, { 'Content-Type': 'image/png', 'X-Content-Type-Options': 'nosniff' })
    response.end(drawCode(`http://${request.headers.host}`, store, model === '2' ? 2 : 1))
    return
  }
  const [, kind = '', name] = /^\/demo\/(video|effect|poster)\/([\w-]+\.(mp4|jpg|svga))$/.exec(path) ?? []
  if (name && (await serveFile(demoFile(kind, name), mediaTypes[name.split('.')[1]!]!, request, response)))
    return
  if (path.endsWith('/authorisation.docx') && (await serveFile(letter, wordFile, request, response))) return
  const drawing = ownPictures.get(path) ?? others[path] ?? picture(path.replace(/^\/demo(?=\/)/, ''))
  sendText(response, 200, drawing, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'public, max-age=604800',
    'X-Content-Type-Options': 'nosniff',
    'Content-Security-Policy': "default-src 'none'",
  })
}

const code = (place: string) => encode(`https://${place}`, 'svg', { border: 1 })

/** What an operator has on the storage besides. */
const others: Record<string, string> = {
  '/uploads/20251029/78f0d8a37606682d21c4c50b146f8f89.png': picture('/popup/active'),
  '/assets/addons/corvex/img/common/group.png': code('work.example/join/dovena'),
  '/assets/addons/corvex/img/common/account.png': code('weixin.example/account/dovena'),
  '/assets/addons/corvex/img/common/channel.png': code('weixin.example/channel/dovena'),
}

const mediaTypes: Record<string, string> = {
  mp4: 'video/mp4',
  jpg: 'image/jpeg',
  svga: 'application/octet-stream',
}

/** With it, a merchant lets somebody else take the money. */
const letter = fileURLToPath(new URL('papers/authorisation.docx', import.meta.url))
const wordFile = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document'

const demoFile = (kind: string, name: string) => fileURLToPath(new URL(`${kind}s/${name}`, import.meta.url))
