// node scripts/effects.js
// Makes the animations of the gifts in demo live rooms, for sandbox/effects. They are kept there, so this runs only for
// new ones. They are SVGA files: a packed message with pictures, and where each of them stands in every frame.
import { mkdirSync, writeFileSync } from 'node:fs'
import { deflateSync } from 'node:zlib'
import { runnerImport } from 'vite'
import { openBrowser } from './phone.js'

const [width, height, rate, seconds] = [750, 1334, 20, 3]
/** The canvas has half as many dots: each frame is drawn anew, and slow phones have to keep up. */
const grain = 0.5

/** How the gift itself comes and goes: its place, turn and size at a moment from 0 to 1. */
const ways = {
  beat: time => ({ y: 560, size: 1 + 0.16 * Math.abs(Math.sin(time * Math.PI * 4)) }),
  sway: time => ({ y: 560, tilt: 0.28 * Math.sin(time * Math.PI * 4) }),
  spin: time => ({ y: 560, tilt: time * Math.PI * 4 }),
  land: time => ({
    y: -200 + 760 * Math.min(1, time * 2.4) ** 0.6,
    tilt: 0.08 * Math.sin(time * 20) * (1 - time),
  }),
  drive: time => ({ x: 1000 - 1250 * time, y: 700 + 6 * Math.sin(time * 70) }),
  launch: time => {
    const flight = Math.max(0, time - 0.35) / 0.65
    return { x: 375 + 5 * Math.sin(time * 90), y: 860 - 1300 * flight ** 2, tilt: -Math.PI / 4 }
  },
}

/** What flies around it: each has a number from 0 to 1. */
const clouds = {
  burst(time, one) {
    const [angle, way] = [one * Math.PI * 2, 90 + 420 * time ** 0.5]
    return {
      x: 375 + way * Math.cos(angle),
      y: 560 + way * Math.sin(angle),
      size: 0.4 + time,
      alpha: 1 - time ** 2,
    }
  },
  fall: (time, one) => ({
    x: 40 + ((one * 5303) % 670) + 30 * Math.sin(time * 9 + one * 20),
    y: -100 + 1600 * ((time * 0.9 + one * 0.61) % 1),
    tilt: time * 5 + one * 9,
    alpha: Math.min(1, (1 - time) * 4, time * 4),
  }),
}

const effects = {
  heart: ['red-heart', 'beat', 'pink-heart', 'burst'],
  rose: ['rose', 'sway', 'cherry-blossom', 'fall'],
  tea: ['teacup-without-handle', 'sway', 'leafy-green', 'fall'],
  lollipop: ['lollipop', 'spin', 'candy', 'fall'],
  cake: ['birthday-cake', 'beat', 'party-popper', 'burst'],
  crown: ['crown', 'land', 'sparkles', 'burst'],
  car: ['racing-car', 'drive', 'dashing-away', 'fall'],
  rocket: ['rocket', 'launch', 'glowing-star', 'fall'],
}

/** Runs in the browser: an icon as a picture. */
async function paint([drawing, size]) {
  const image = new Image()
  image.src = `data:image/svg+xml;base64,${btoa(drawing.replace('width="32" height="32"', `width="${size}" height="${size}"`))}`
  await image.decode()
  const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size })
  canvas.getContext('2d').drawImage(image, 0, 0, size, size)
  return canvas.toDataURL().split(',')[1]
}

// The message, by the rules of protocol buffers: each field begins with its number and kind.
function varint(value) {
  const bytes = []
  for (; value > 127; value >>>= 7) bytes.push((value & 127) | 128)
  return Buffer.from([...bytes, value])
}
const field = (number, content) => {
  const bytes = Buffer.from(content)
  return Buffer.concat([varint(number * 8 + 2), varint(bytes.length), bytes])
}
const whole = (number, value) => Buffer.concat([varint(number * 8), varint(value)])
function floats(...values) {
  return Buffer.concat(
    values.map((value, index) => {
      const bytes = Buffer.alloc(5)
      bytes[0] = (index + 1) * 8 + 5
      bytes.writeFloatLE(value, 1)
      return bytes
    }),
  )
}

/** Frames without an alpha are invisible, and take no room. */
function frame(side, { x = 375, y = 560, tilt = 0, size = 1, alpha = 1 }) {
  if (alpha <= 0) return Buffer.alloc(0)
  const [a, b] = [size * Math.cos(tilt), size * Math.sin(tilt)]
  const half = side / 2
  const place = floats(a, b, -b, a, x * grain - half * (a - b), y * grain - half * (a + b))
  return Buffer.concat([floats(alpha), field(2, floats(0, 0, side, side)), field(3, place)])
}

const sprite = (image, side, at) =>
  Buffer.concat([
    field(1, image),
    ...Array.from({ length: rate * seconds }, (_, index) =>
      field(2, frame(side, at(index / (rate * seconds)))),
    ),
  ])

/** Comes out of nothing and fades at the end. */
const appear = way => time => {
  const place = way(time)
  return { ...place, size: (place.size ?? 1) * Math.min(1, time * 8), alpha: Math.min(1, (1 - time) * 8) }
}

const [large, small] = [360, 96].map(side => Math.round(side * grain))

const browser = await openBrowser()
const page = await browser.newPage()
const {
  module: { picture },
} = await runnerImport('./sandbox/pictures.ts')
mkdirSync('sandbox/effects', { recursive: true })
for (const [name, [gift, way, other, cloud]] of Object.entries(effects)) {
  const image = async (key, icon, side) => {
    const png = await page.evaluate(paint, [picture(`/emoji/${icon}`), side])
    return field(3, Buffer.concat([field(1, key), field(2, Buffer.from(png, 'base64'))]))
  }
  const around = Array.from({ length: 10 }, (_, one) => time => clouds[cloud](time, one / 10))
  const movie = Buffer.concat([
    field(1, '2.0.0'),
    field(
      2,
      Buffer.concat([floats(width * grain, height * grain), whole(3, rate), whole(4, rate * seconds)]),
    ),
    await image('gift', gift, large),
    await image('other', other, small),
    ...around.map(at => field(4, sprite('other', small, at))),
    field(4, sprite('gift', large, appear(ways[way]))),
  ])
  writeFileSync(`sandbox/effects/${name}.svga`, deflateSync(movie, { level: 9 }))
}
await browser.close()
