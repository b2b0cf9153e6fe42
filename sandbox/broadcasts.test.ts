import type { IncomingMessage, ServerResponse } from 'node:http'
import { Readable } from 'node:stream'
import { expect, test } from 'vitest'
import { takeStream } from './broadcasts'
import { serveStream } from './streams'
import { seedWorld } from './world'
import { openGate, prepare } from './world/live/anchors'
import { end, liveRecord } from './world/live/lives'
import { passTime } from './world/clock'
import { demo } from './world/people/demo'

function openRoom() {
  const world = seedWorld()
  const room = prepare(world, demo.merchant, {
    ...{ content: '开汤', image: '', goods_ids: [], type: 1, preview_time: '', from: '', live_id: '' },
  })
  const gate = openGate(room)

  async function ask(serve: typeof takeStream | typeof serveStream, path: string, headers = {}, body = '') {
    const answer = { status: 0, text: '' }
    const request = Object.assign(Readable.from([Buffer.from(body)]), { url: `/stream${path}`, headers })
    const response = {
      req: request,
      // Gives back the response, as the handler chains end() to it.
      writeHead: (status: number) => Object.assign(answer, { status }) && response,
      end: (text = '') => (answer.text = text),
    }
    await serve(world, request as unknown as IncomingMessage, response as unknown as ServerResponse)
    return answer
  }
  // The defaults make an upload that fits, so a test names only what it wants to be wrong.
  const put = async (name: string, body: string, type = 'video/mp4', secret = gate) =>
    (await ask(takeStream, `/push/${secret}/${name}`, { 'content-type': type }, body)).status
  const list = (...names: string[]) =>
    put(
      'k1.m3u8',
      `#EXTM3U\n${names.map(name => `#EXTINF:1.02,\n${name}.m4s\n`).join('')}`,
      'application/vnd.apple.mpegurl',
    )
  const watch = async (address: string) => (await ask(serveStream, address)).text
  return { world, room, put, list, watch }
}

test('viewers get the latest pieces that have arrived, and the recording has them all', async () => {
  const { world, room, put, list, watch } = openRoom()
  const names = Array.from({ length: 14 }, (_, index) => `k1-${index}`)
  // k1-7 never arrives, though the list below names it: it has to be missing from both playlists
  // and leave a break.
  for (const name of names) if (name !== 'k1-7') expect(await put(`${name}.m4s`, '0000moof')).toBe(204)
  // Pieces alone don't put a room on air; that takes a list naming at least one that has come.
  expect(room.state).toBe(0)
  await list(...names.slice(1))
  expect(room.state).toBe(1)
  await put('k2-1.m4s', '0000moof')
  await list('k1-13', 'k2-1')

  const live = await watch(liveRecord(world, room).liveurl.split(',')[3]!)
  // Thirteen pieces are noted: k1-1 to k1-13 without k1-7, then k2-1. The playlist shows the last
  // ten, so three have gone by and the sequence starts at 3. The two breaks are at the lost piece
  // and at the change from k1 to k2.
  expect(live.match(/^k.+(?=\.m4s)/gm)).toEqual([...names.slice(4).filter(name => name !== 'k1-7'), 'k2-1'])
  expect(live).toContain('#EXT-X-MEDIA-SEQUENCE:3')
  expect(live.match(/DISCONTINUITY$/gm)).toHaveLength(2)
  end(world, room)
  passTime(world, 120)
  const record = await watch(liveRecord(world, room).recordurl)
  expect(record.match(/^k.+m4s$/gm)).toHaveLength(13)
  expect(record).toContain('#EXT-X-ENDLIST')
  // Once the room has ended, its address still finds it, but take answers 410 before it reads the
  // body.
  expect(await put('k2-2.m4s', '0000moof')).toBe(410)
})

// The first address has the right form but belongs to no room. In the second, URL resolves the
// dots to "/stream/k1-1.m4s", which doesn't match the pattern. The last body is eight bytes over
// the limit of 2,000,000.
test.each([
  ['another address', 403, 'k1-1.m4s', '0000moof', 'video/mp4', 'f'.repeat(32)],
  ['another place', 403, '../../k1-1.m4s', '0000moof'],
  ['another type', 415, 'k1-1.m4s', '0000moof', 'text/html'],
  ['something else', 415, 'k1-1.m4s', '<html><body>'],
  ['too much', 413, 'k1-1.m4s', `0000moof${'0'.repeat(2_000_000)}`],
])('nothing is taken at or of %s', async (_, status, name, body, type?: string, secret?: string) => {
  expect(await openRoom().put(name, body, type, secret)).toBe(status)
})
