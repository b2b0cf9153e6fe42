import type { IncomingMessage, ServerResponse } from 'node:http'
import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import encode from 'qr'
import { drawCode } from './counterCodes'
import { serveFile } from './files'
import { sendText } from './http'
import { servePackage } from './packages'
import { picture, wash } from './pictures'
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
  const drawing =
    own[path.split('/').at(-1)!] ?? picture(path.replace(/^(\/demo|\/assets\/addons\/corvex\/img)(?=\/)/, ''))
  sendText(response, 200, drawing, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'public, max-age=604800',
    'X-Content-Type-Options': 'nosniff',
    'Content-Security-Policy': "default-src 'none'",
  })
}

const drawn = (name: string) => readFileSync(new URL(`../src/static/${name}.svg`, import.meta.url), 'utf8')

/** The app's own pictures. */
const own: Record<string, string> = {
  'logo.png': drawn('logo'),
  'gift-card.png': drawn('home/gift-card'),
  'mask.png': wash,
  'red-packet.png': picture('/goods/red-envelope/0'),
  'subsidy.png': picture('/goods/yen-banknote/0'),
  'dividend.png': picture('/goods/money-with-wings/0'),
  'rent.png': picture('/goods/house-with-garden/0'),
  'partner.png': picture('/goods/red-envelope/1'),
  'newlink_banner.png': picture('/goods/fuel-pump/0'),
  'budget_takeout.png': picture('/goods/takeout-box/0'),
  'travel_discounts.png': picture('/goods/airplane/0'),
  'phone_bill.png': picture('/goods/mobile-phone/0'),
  'power.png': picture('/goods/light-bulb/0'),
  'tb.png': picture('/goods/shopping-bags/0'),
  'pdd.png': picture('/goods/wrapped-gift/0'),
  'jd.png': picture('/goods/package/0'),
  'dy.png': picture('/goods/red-heart/0'),
  '2601c8b99c74a46232987eeb39304d8d.png': picture('/goods/graduation-cap/0'),
  '78f0d8a37606682d21c4c50b146f8f89.png': picture('/popup/active'),
  'group.png': encode('https://work.example/join/dovena', 'svg', { border: 1 }),
  'account.png': encode('https://weixin.example/account/dovena', 'svg', { border: 1 }),
  'channel.png': encode('https://weixin.example/channel/dovena', 'svg', { border: 1 }),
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
