import { randomInt, randomUUID } from 'node:crypto'
import type { Drag } from '../../src/api/sms'
import { refuse } from '../outcome'
import type { World } from '../world'
import { beside } from '../world/beside'
import { landscape } from './landscape'
import { png } from './png'
import { puzzle } from './puzzle'

/** A picture that somebody is looking at, and where its knob belongs. The phone never learns that. */
interface Riddle {
  answer: number
  made: number
  failures: number
}

const riddles = beside(() => new Map<string, Riddle>())
/** How long one can be solved, in ms. */
const lifetime = 5 * 60_000
const [kept, mostFailures] = [20, 5]

function pose(world: World, answer: number) {
  const key = randomUUID()
  const open = riddles(world)
  open.set(key, { answer, made: Date.now(), failures: 0 })
  for (const old of [...open.keys()].slice(0, -kept)) open.delete(old)
  return key
}

/** The answer to the newest riddle. */
export const newestAnswer = (world: World) => [...riddles(world).values()].at(-1)?.answer

export function posePuzzle(world: World) {
  const gap = randomInt(70, 185)
  return {
    token: pose(world, gap),
    image: `data:image/png;base64,${puzzle(landscape(), gap, randomInt(5, 95))}`,
  }
}

const side = 300

/** The picture is turned back by as much as it has to be turned. */
export function poseRotation(world: World) {
  const answer = randomInt(50, 310)
  const [sin, cos] = [Math.sin((answer * Math.PI) / 180), Math.cos((answer * Math.PI) / 180)]
  const scene = landscape()
  const picture = png(side, side, (column, row) => {
    const [x, y] = [(column * 2) / side - 1, (row * 2) / side - 1]
    return scene(x * cos - y * sin, x * sin + y * cos)
  })
  return { key: pose(world, answer), captchaSrc: picture }
}

function samples(text: string): { r: number; t: number }[] {
  try {
    const track: unknown = JSON.parse(text)
    return Array.isArray(track) ? track : []
  } catch {
    return []
  }
}

/** A hand takes its time, and is seen on its way. */
function byHand({ mouseTrackList, dragUseTime }: Drag, made: number) {
  const track = samples(mouseTrackList)
  return (
    dragUseTime >= 300 &&
    dragUseTime <= Date.now() - made &&
    track.some(({ r }) => r > 0) &&
    track.every(({ t }, index) => !index || t > track[index - 1]!.t)
  )
}

/** Refuses a knob in the wrong place, or one that no hand has moved. A riddle that was solved is used up. */
export function solve(world: World, key: string, place: number, tolerance: number, drag: Drag) {
  const open = riddles(world)
  const riddle = open.get(key)
  if (!riddle || Date.now() - riddle.made > lifetime)
    return refuse('验证已过期，请重试', 0, { getNewCaptcha: true })
  const right = Math.abs(place - riddle.answer) <= tolerance
  if (right && byHand(drag, riddle.made)) return void open.delete(key)
  const getNewCaptcha = ++riddle.failures > mostFailures
  if (getNewCaptcha) open.delete(key)
  refuse(right ? '拖动太快了，请再试一次' : '位置不对，请再试一次', 2, { getNewCaptcha })
}
