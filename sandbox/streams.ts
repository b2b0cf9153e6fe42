import type { IncomingMessage, ServerResponse } from 'node:http'
import { readdirSync, readFileSync } from 'node:fs'
import { pieceFile, piecesOf } from './broadcasts'
import { serveFile } from './files'
import { sendText } from './http'
import type { World } from './world'
import { isRecorded, type Room } from './world/live/lives'

// Nobody stands before a camera in the demo world: a room plays its video again and again, in pieces of a second, as if
// they were just coming in.

const read = (name: string) => readFileSync(new URL(`streams/${name}`, import.meta.url))

const clips = new Set(
  readdirSync(new URL('streams', import.meta.url)).flatMap(file => file.match(/^(.+)\.m4s$/)?.[1] ?? []),
)

interface Stream {
  head: Buffer
  pieces: Buffer[]
}

const streams = new Map<string, Stream>()

/** The pieces stand one after the other in a file, and a list beside it tells where. */
function streamOf(clip: string) {
  const known = streams.get(clip)
  if (known) return known
  const file = read(`${clip}.m4s`)
  const parts = [
    ...read(`${clip}.m3u8`)
      .toString()
      .matchAll(/BYTERANGE\W+(\d+)@(\d+)/g),
  ].map(([, size, start]) => file.subarray(Number(start), Number(start) + Number(size)))
  const stream = { head: parts[0]!, pieces: parts.slice(1) }
  streams.set(clip, stream)
  return stream
}

/** The piece of a second, which says of both picture and sound that they come so late. */
function pieceAt({ pieces }: Stream, second: number) {
  const place = second % pieces.length
  const piece = Buffer.from(pieces[place]!)
  const scales: number[] = []
  const postpone = (at: number, scale: number) =>
    piece.writeBigUInt64BE(piece.readBigUInt64BE(at) + BigInt((second - place) * scale), at)
  const end = piece.indexOf('mdat')
  for (let at = piece.indexOf('sidx'); at >= 0 && at < end; at = piece.indexOf('sidx', at + 4)) {
    const scale = piece.readUInt32BE(at + 12)
    scales.push(scale)
    postpone(at + 16, scale)
  }
  for (let at = piece.indexOf('tfdt'); at >= 0 && at < end; at = piece.indexOf('tfdt', at + 4))
    postpone(at + 8, scales.shift()!)
  return piece
}

interface Entry {
  uri: string
  seconds: number
  /** What has to be read before it. */
  head: string
  /** It doesn't follow from the one before. */
  breaks?: boolean
}

/** The pieces of a stream from one on. The list of one that is over says so. */
function playlist(entries: Entry[], first: number, { from = 0, isOver = false } = {}) {
  const shown = entries.slice(from)
  return [
    '#EXTM3U',
    '#EXT-X-VERSION:7',
    `#EXT-X-TARGETDURATION:${Math.max(1, ...shown.map(({ seconds }) => Math.round(seconds)))}`,
    `#EXT-X-MEDIA-SEQUENCE:${first + from}`,
    `#EXT-X-DISCONTINUITY-SEQUENCE:${entries.slice(0, from).filter(({ breaks }) => breaks).length}`,
    ...shown.flatMap(({ uri, seconds, head, breaks }, index) => [
      ...(breaks ? ['#EXT-X-DISCONTINUITY'] : []),
      ...(head === shown[index - 1]?.head ? [] : [`#EXT-X-MAP:URI="${head}"`]),
      `#EXTINF:${seconds},`,
      uri,
    ]),
    ...(isOver ? ['#EXT-X-ENDLIST'] : []),
  ].join('\n')
}

/** A demo video from one second to another. */
const clipEntries = (clip: string, from: number, to: number) =>
  Array.from({ length: to - from }, (_, index) => ({
    uri: `../${clip}/${from + index}.m4s`,
    seconds: 1,
    head: `../${clip}/head.m4s`,
  }))

/** What an anchor has sent. Each take has a head of its own, and some pieces got lost on the way. */
function sentEntries(room: Room) {
  let [take, next] = ['', 0]
  return piecesOf(room).map(({ name, seconds }): Entry => {
    const [from = '', number] = name.split('-')
    const breaks = from !== take || Number(number) !== next
    ;[take, next] = [from, Number(number) + 1]
    return { uri: `${name}.m4s`, seconds, head: `${from}-0.m4s`, breaks }
  })
}

/** How many pieces of a running stream can still be had, and the most that a recording keeps. */
const [window, longest] = [10, 900]
const dawn = Date.UTC(2026, 0)

function listFor(world: World, room: Room, name: string) {
  const { clip, state, started, ended } = room
  const isRecord = name === 'record'
  if (isRecord ? !isRecorded(world, room) : state !== 1) return
  if (!clip) {
    const sent = sentEntries(room)
    return playlist(sent, 0, isRecord ? { isOver: true } : { from: Math.max(0, sent.length - window) })
  }
  if (isRecord) return playlist(clipEntries(clip, 0, Math.min(longest, ended - started)), 0, { isOver: true })
  const latest = Math.floor((Date.now() - dawn) / 1000)
  return playlist(
    clipEntries(name === 'preview' ? `${clip}-small` : clip, latest - window, latest),
    latest - window,
  )
}

/** The streams' own server. */
export async function serveStream(world: World, request: IncomingMessage, response: ServerResponse) {
  const { pathname } = new URL(request.url ?? '', 'http://sandbox')
  const [, folder = '', name = '', kind] = /^\/stream\/([\w-]+)\/([\w-]+)\.(m3u8|m4s)$/.exec(pathname) ?? []
  if (kind === 'm4s' && clips.has(folder) && /^(head|\d{1,12})$/.test(name)) {
    const stream = streamOf(folder)
    response.writeHead(200, { 'Content-Type': 'video/mp4', 'Cache-Control': 'max-age=60' })
    return void response.end(name === 'head' ? stream.head : pieceAt(stream, Number(name)))
  }
  const room = world.lives.find(({ liveid, key }) => folder === `${liveid}-${key}`)
  if (room && kind === 'm4s' && (await serveFile(pieceFile(room, name), 'video/mp4', request, response)))
    return
  const list = room && kind === 'm3u8' && listFor(world, room, name)
  sendText(response, list ? 200 : 404, list || '', {
    'Content-Type': 'application/vnd.apple.mpegurl',
    'Cache-Control': 'no-store',
  })
}
