import type { IncomingMessage, ServerResponse } from 'node:http'
import { readdirSync, readFileSync } from 'node:fs'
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

/** The pieces from one second to another. The list of a stream that is over says so. */
const playlist = (clip: string, from: number, to: number, isOver = false) =>
  [
    '#EXTM3U',
    '#EXT-X-VERSION:7',
    '#EXT-X-TARGETDURATION:1',
    `#EXT-X-MEDIA-SEQUENCE:${from}`,
    `#EXT-X-MAP:URI="../${clip}/head.m4s"`,
    ...Array.from({ length: to - from }, (_, index) => `#EXTINF:1,\n../${clip}/${from + index}.m4s`),
    ...(isOver ? ['#EXT-X-ENDLIST'] : []),
  ].join('\n')

/** How many pieces of a running stream can still be had, and the most that a recording keeps. */
const [window, longest] = [8, 900]
const dawn = Date.UTC(2026, 0)

function listFor(world: World, room: Room, name: string) {
  const { clip, state, started, ended } = room
  if (name === 'record')
    return isRecorded(world, room) && playlist(clip, 0, Math.min(longest, ended - started), true)
  const latest = Math.floor((Date.now() - dawn) / 1000)
  return state === 1 && playlist(name === 'preview' ? `${clip}-small` : clip, latest - window, latest)
}

/** The streams' own server. */
export function serveStream(world: World, request: IncomingMessage, response: ServerResponse) {
  const { pathname } = new URL(request.url ?? '', 'http://sandbox')
  const [, folder = '', name = '', kind] = /^\/stream\/([\w-]+)\/([\w-]+)\.(m3u8|m4s)$/.exec(pathname) ?? []
  if (kind === 'm4s' && clips.has(folder) && /^(head|\d{1,12})$/.test(name)) {
    const stream = streamOf(folder)
    response.writeHead(200, { 'Content-Type': 'video/mp4', 'Cache-Control': 'max-age=60' })
    return void response.end(name === 'head' ? stream.head : pieceAt(stream, Number(name)))
  }
  const room = world.lives.find(({ liveid, key }) => folder === `${liveid}-${key}`)
  const list = room && kind === 'm3u8' && listFor(world, room, name)
  sendText(response, list ? 200 : 404, list || '', {
    'Content-Type': 'application/vnd.apple.mpegurl',
    'Cache-Control': 'no-store',
  })
}
