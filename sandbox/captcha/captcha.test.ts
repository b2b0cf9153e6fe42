/*
 * Checks the judgement of a dragged puzzle piece: its place, its pace and how often one picture
 * can be tried. A new puzzle is posed before each test under a fake clock, and judge turns what
 * solve does into a value that can be compared.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { newestAnswer, posePuzzle, solve } from '.'
import { seedWorld } from '../world'

const world = seedWorld()
let token: string
let answer: number

beforeEach(() => {
  vi.useFakeTimers()
  token = posePuzzle(world).token
  answer = newestAnswer(world)!
  // Makes the picture two seconds old, so a drag of 500 ms is possible and one of 3000 ms is not.
  vi.advanceTimersByTime(2000)
})
afterEach(() => vi.useRealTimers())

const calm = { dragUseTime: 500, track: [{ r: 40, t: 200 }] }

/**
 * With the tolerance of 5, an offset of 4 passes and one of 6 doesn't.
 */
function judge({ off = 0, dragUseTime, track }: typeof calm & { off?: number }) {
  const drag = { dragUseTime, dragStartTime: 0, mouseTrackList: JSON.stringify(track) }
  try {
    solve(world, token, answer + off, 5, drag)
    return 'passes'
  } catch (refusal) {
    return refusal
  }
}

test.each([
  ['a wrong place', { ...calm, off: 6 }, '位置不对，请再试一次'],
  ['a jump', { ...calm, dragUseTime: 80 }, '拖动太快了，请再试一次'],
  ['no way there', { ...calm, track: [] }, '拖动太快了，请再试一次'],
  ['a drag longer than the picture was there', { ...calm, dragUseTime: 3000 }, '拖动太快了，请再试一次'],
])('a human check refuses %s, and lets a hand pass once', (_, drag, msg) => {
  expect(judge(drag)).toMatchObject({ code: 2, msg, data: { getNewCaptcha: false } })
  expect(judge({ ...calm, off: 4 })).toBe('passes')
  // The pass before has used up the riddle, so even a right answer now needs a new picture.
  expect(judge(calm)).toMatchObject({ data: { getNewCaptcha: true } })
})

test('the sixth failure wants a new picture', () => {
  const wants = Array.from({ length: 6 }, () => judge({ ...calm, off: 50 }))
  expect(wants.map(refusal => (refusal as { data: { getNewCaptcha: boolean } }).data.getNewCaptcha)).toEqual([
    ...Array<boolean>(5).fill(false),
    true,
  ])
})
