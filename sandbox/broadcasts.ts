import { appendFileSync, existsSync, mkdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { join } from 'node:path'
import { bodyOf } from './http'
import { Outcome, refuse } from './outcome'
import type { World } from './world'
import { now } from './world/clock'
import { end, ownerOf, type Room } from './world/live/lives'
import { tellRoom } from './world/live/talk'

// What anchors send: pieces of a second, and after each a list that tells how long it is. Both stay on the disk, beside
// the world and not in it.

const folderOf = ({ liveid, key }: Room) => join('.sandbox/broadcasts', `${liveid}-${key}`)

export const pieceFile = (room: Room, name: string) => join(folderOf(room), `${name}.m4s`)

/** Names and lengths of the pieces that viewers can have, one a line. */
const indexOf = (room: Room) => join(folderOf(room), 'pieces')

interface Piece {
  /** The take it belongs to, and its number there: "k3x-12". */
  name: string
  seconds: number
}

export const piecesOf = (room: Room): Piece[] =>
  existsSync(indexOf(room))
    ? readFileSync(indexOf(room), 'utf8')
        .trimEnd()
        .split('\n')
        .map(line => {
          const [name = '', seconds] = line.split(' ')
          return { name, seconds: Number(seconds) }
        })
    : []

/** What is taken, and how large it may be. */
const kinds = {
  m4s: { type: 'video/mp4', limit: 2_000_000, looks: /^.{4}(ftyp|styp|sidx|moof)/s },
  m3u8: { type: 'application/vnd.apple.mpegurl', limit: 20_000, looks: /^#EXTM3U\n/ },
}

/** Notes the pieces that a list names, as far as they have come. */
function noteList(room: Room, list: string) {
  const known = new Set(piecesOf(room).map(({ name }) => name))
  const fresh = [...list.matchAll(/^#EXTINF:(\d{1,2}(?:\.\d+)?),.*\n([a-z\d]+-\d+)\.m4s$/gm)]
    .map(([, seconds, name = '']) => ({ name, seconds }))
    .filter(({ name }) => !known.has(name) && existsSync(pieceFile(room, name)))
  appendFileSync(indexOf(room), fresh.map(({ name, seconds }) => `${name} ${seconds}\n`).join(''))
  return fresh.length > 0
}

async function take(world: World, request: IncomingMessage) {
  const { pathname } = new URL(request.url ?? '', 'http://sandbox')
  const [, secret, name = '', kind] =
    /^\/stream\/push\/([\da-f]{32})\/([a-z\d]{1,12}(?:-\d{1,6})?)\.(m4s|m3u8)$/.exec(pathname) ?? []
  const room = world.lives.find(({ push }) => push && push === secret) ?? refuse('', 0, null, 403)
  if (room.state === 2) refuse('', 0, null, 410)
  const { type, limit, looks } = kinds[kind as keyof typeof kinds]
  const file = await bodyOf(request, limit)
  if (request.headers['content-type'] !== type || !looks.test(file.toString('latin1', 0, 8)))
    refuse('', 0, null, 415)
  if (kind === 'm4s') {
    mkdirSync(folderOf(room), { recursive: true })
    writeFileSync(pieceFile(room, name), file)
    return false
  }
  return noteList(room, file.toString()) && hear(world, room)
}

/**
 * Takes what an anchor sends to the address that their start has given them, and tells whether that has put a room on
 * air.
 */
export async function takeStream(world: World, request: IncomingMessage, response: ServerResponse) {
  let isNew = false
  const status = await take(world, request).then(
    hasBegun => {
      isNew = hasBegun
      return 204
    },
    (error: unknown) => (error instanceof Outcome ? error.status : 500),
  )
  response.writeHead(status).end()
  return isNew
}

/** How long a stream may be silent before its anchor is told, in ms. */
const patience = 5000
const silences = new WeakMap<Room, { push?: string; end: NodeJS.Timeout }>()

/** The first piece puts the room on air: tells whether this was it. */
function hear(world: World, room: Room) {
  const tell = (type: string) => tellRoom(world, room, ownerOf(world, room), { type, text: '' })
  const before = silences.get(room)
  clearTimeout(before?.end)
  const end = setTimeout(() => {
    silences.delete(room)
    if (room.state === 1) tell('publish_done')
  }, patience)
  silences.set(room, { push: room.push, end: end.unref() })
  const isNew = room.state !== 1
  if (isNew) Object.assign(room, { state: 1, started: now(world) })
  // Also where another start goes on with a stream that hasn't paused.
  if (before?.push !== room.push) tell('publish')
  return isNew
}

/** How long a room waits for an anchor who is gone, in ms. */
const longest = 600_000

/** Ends the rooms that nobody comes back to. */
export function endDeserted(world: World) {
  for (const room of world.lives) {
    if (room.state !== 1 || !room.push) continue
    const heard = statSync(indexOf(room), { throwIfNoEntry: false })?.mtimeMs ?? 0
    if (Date.now() - heard < longest) continue
    end(world, room)
    tellRoom(world, room, ownerOf(world, room), { type: 'end', text: '' })
  }
}
