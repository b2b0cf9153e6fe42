import { expect, test } from 'vitest'
import { seedWorld } from '..'
import type { Start } from '../../../src/api/live'
import { now, passTime, timeText } from '../clock'
import { demo } from '../people/demo'
import { openGate, prepare } from './anchors'
import { end, liveRecord, shownLives } from './lives'

const wish: Start = {
  ...{ content: '开汤试喝', image: '', goods_ids: [401, 403], type: 1 },
  ...{ preview_time: '点击选择预告时间', from: '', live_id: '' },
}
const world = seedWorld()
const inHours = (hours: number) => timeText(now(world) + hours * 3600)

test.each<[string, Partial<Start>, number?]>([
  ['商城店铺', {}, demo.member],
  ['标题', { content: ' ' }],
  ['不属于本店', { goods_ids: [401, 502] }],
  ['封面', { image: 'https://elsewhere.example/a.png' }],
  ['不是您的', { live_id: '3' }],
  ['预告时间', { type: 2 }],
  ['预告时间', { type: 2, preview_time: '2026-13-45 99:00:00' }],
  ['晚于', { type: 2, preview_time: inHours(-1) }],
  ['提前', { type: 2, preview_time: inHours(24 * 90) }],
])('a start is refused: %s', (reason, change, user = demo.merchant) => {
  const before = world.lives.length
  expect(() => prepare(world, user, { ...wish, ...change })).toThrow(
    expect.objectContaining({ msg: expect.stringContaining(reason) as string }),
  )
  expect(world.lives).toHaveLength(before)
})

test('whoever begins again finds their room, which no list knows before it has a picture', () => {
  const world = seedWorld()
  const room = prepare(world, demo.merchant, wish)
  const gate = openGate(room)
  expect(prepare(world, demo.merchant, { ...wish, content: '再来一次' })).toBe(room)
  expect(openGate(room)).not.toBe(gate)
  expect(shownLives(world)).not.toContain(room)
  Object.assign(room, { state: 1, started: now(world) })
  expect(shownLives(world)[0]).toBe(room)
  end(world, room)
  expect(prepare(world, demo.merchant, wish)).not.toBe(room)
})

test('an announcement that comes twice is one, and begins as the room that it was', () => {
  const world = seedWorld()
  const later = { ...wish, type: 2, preview_time: inHours(5) } as const
  const room = prepare(world, demo.merchant, later)
  expect(prepare(world, demo.merchant, later)).toBe(room)
  expect(liveRecord(world, room)).toMatchObject({ state: 5, liveurl: '' })
  expect(prepare(world, demo.merchant, { ...wish, live_id: String(room.id) })).toBe(room)
  passTime(world, 6 * 3600)
  expect(shownLives(world)).toContain(room)
  passTime(world, 86_400)
  expect(shownLives(world)).not.toContain(room)
})
