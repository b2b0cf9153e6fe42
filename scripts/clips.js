// node scripts/clips.js [name]…
// Draws the demo videos with their covers into sandbox/videos, and cuts them into pieces of a second for sandbox/streams.
// They are kept there, so this runs only for new ones; it needs `ffmpeg`.
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { runnerImport } from 'vite'
import { openBrowser } from './phone.js'

/** Four goods of a shop, two seconds each, what floats around them, and the key that their tune is in. */
const clips = {
  tea: {
    goods: {
      teapot: '普洱熟茶',
      'leaf-fluttering-in-wind': '明前龙井',
      amphora: '柴烧粗陶',
      'honey-pot': '山野蜂蜜',
    },
    floats: 'herb',
    key: 0,
  },
  fruit: {
    goods: { strawberry: '奶油草莓', tangerine: '现摘蜜橘', watermelon: '沙瓤西瓜', cherries: '露天樱桃' },
    floats: 'leafy-green',
    key: 5,
  },
  snacks: {
    goods: { chestnut: '糖炒栗子', cookie: '手工曲奇', 'chocolate-bar': '醇黑巧克力', lollipop: '水果糖' },
    floats: 'peanuts',
    key: 2,
  },
  wear: {
    goods: { dress: '棉麻连衣裙', scarf: '羊绒围巾', jeans: '直筒牛仔裤', handbag: '软皮手袋' },
    floats: 'ribbon',
    key: 7,
  },
  sport: {
    goods: {
      'running-shoe': '缓震跑鞋',
      basketball: '耐磨篮球',
      'running-shirt': '速干背心',
      backpack: '轻装背包',
    },
    floats: 'star',
    key: 9,
  },
  beauty: {
    goods: { lipstick: '丝绒口红', 'lotion-bottle': '修护面霜', soap: '橙花香皂', mirror: '随身小镜' },
    floats: 'cherry-blossom',
    key: 4,
  },
  home: {
    goods: {
      'couch-and-lamp': '懒人沙发',
      'potted-plant': '好养绿植',
      candle: '安睡香薰',
      bed: '水洗棉四件套',
    },
    floats: 'sparkles',
    key: 10,
  },
  toys: {
    goods: { 'teddy-bear': '抱抱小熊', rocket: '积木火箭', kite: '春日风筝', 'yo-yo': '会发光的溜溜球' },
    floats: 'balloon',
    key: 3,
  },
}

const rate = 25
const seconds = 8
const tone = 48_000

/** A gentle tune that ends where it begins: a chord for each of the goods, plucked, over a soft bass. */
function tune(key) {
  const sound = new Float32Array(seconds * tone)
  const pluck = (start, note, length, volume) => {
    const pitch = 220 * 2 ** ((note + key) / 12)
    for (let at = 0; at < length * tone; at++) {
      const time = at / tone
      const wave =
        Math.sin(2 * Math.PI * pitch * time) +
        0.3 * Math.sin(4 * Math.PI * pitch * time) * Math.exp(-time * 9)
      const fade = Math.min(1, time * 200) * Math.exp((-time * 4.5) / length)
      sound[(Math.round(start * tone) + at) % sound.length] += wave * fade * volume
    }
  }
  const chords = [
    [0, 4, 7, 12],
    [-3, 0, 4, 9],
    [-7, 0, 5, 9],
    [-5, -1, 2, 7],
  ]
  const steps = [0, 2, 3, 1, 2, 3, 1, 2]
  chords.forEach((chord, part) => {
    for (const beat of [0, 0.75, 1]) pluck(part * 2 + beat, chord[0] - 12, 1.2, 0.2)
    steps.forEach((step, eighth) =>
      pluck(part * 2 + eighth / 4, chord[step] + 12, 0.9, eighth % 2 ? 0.09 : 0.13),
    )
  })
  return Buffer.from(Int16Array.from(sound, value => Math.max(-1, Math.min(1, value)) * 32_000).buffer)
}

/** Runs in the browser: gives the function that draws the picture of a moment. */
async function prepare({ goods, floats, rate, seconds }) {
  const [width, height] = [540, 960]
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const brush = canvas.getContext('2d')
  const load = async drawing => {
    const image = new Image(512, 512)
    image.src = `data:image/svg+xml;base64,${btoa(drawing.replace('<svg', '<svg preserveAspectRatio="xMidYMid"').replace(/width="32" height="32"/, 'width="512" height="512"'))}`
    await image.decode()
    return image
  }
  const shots = await Promise.all(
    goods.map(async ({ drawing, name, hue }) => ({ image: await load(drawing), name, hue })),
  )
  const float = await load(floats)
  const put = (image, x, y, size, tilt = 0) => {
    brush.save()
    brush.translate(x, y)
    brush.rotate(tilt)
    brush.drawImage(image, -size / 2, -size / 2, size, size)
    brush.restore()
  }
  const overshoot = time => (time >= 1 ? 1 : 1 - (1 - time) ** 3 * Math.cos(time * 5))

  function shoot({ image, name, hue }, time) {
    brush.fillStyle = `hsl(${hue} 78% 84%)`
    brush.fillRect(0, 0, width, height)
    brush.fillStyle = `hsl(${hue} 80% 91%)`
    brush.beginPath()
    brush.arc(270, 500, 235, 0, 7)
    brush.fill()
    brush.fillStyle = `hsl(${hue} 55% 74%)`
    brush.beginPath()
    brush.ellipse(270, 690, 150 - 14 * Math.sin(time * Math.PI * 2), 22, 0, 0, 7)
    brush.fill()
    const bounce = Math.abs(Math.sin(time * Math.PI)) * 34
    put(image, 270, 520 - bounce, 300 * overshoot(time * 2.4), Math.sin(time * Math.PI) * 0.1)
    brush.fillStyle = `hsl(${hue} 60% 27%)`
    brush.font = '700 58px "Noto Sans CJK SC"'
    brush.textAlign = 'center'
    brush.globalAlpha = Math.min(1, time * 4)
    brush.fillText(name, 270, 235 + 30 * (1 - Math.min(1, overshoot(time * 2.4))))
    brush.globalAlpha = 1
  }

  globalThis.draw = index => {
    // The first picture is also the cover: nothing moves away there.
    const time = (index / rate + 0.6) % seconds
    const shot = Math.floor(time / 2)
    const within = time - shot * 2
    if (within < 0.4) shoot(shots[(shot + shots.length - 1) % shots.length], within + 2)
    brush.save()
    if (within < 0.4) {
      brush.beginPath()
      brush.arc(270, 520, 620 * Math.sin((within / 0.4) * (Math.PI / 2)), 0, 7)
      brush.clip()
    }
    shoot(shots[shot], within)
    brush.restore()
    for (let one = 0; one < 4; one++) {
      const way = (time / seconds + one / 4) % 1
      const x = (one % 2 ? 480 : 60) + 26 * Math.sin((time / seconds) * Math.PI * 4 + one)
      put(float, x, way * 1080 - 60, 48 + one * 6, one)
    }
    return canvas.toDataURL().split(',')[1]
  }
}

const run = (...args) =>
  spawn('ffmpeg', ['-y', '-loglevel', 'error', ...args], { stdio: ['pipe', 'inherit', 'inherit'] })

/** The pieces stand one after the other in one file, and the list beside it says where each begins. */
function cut(clip, name, how) {
  const pieces = ['-f', 'hls', '-hls_time', '1', '-hls_playlist_type', 'vod', '-hls_segment_type', 'fmp4']
  return once(
    run('-i', clip, ...how, ...pieces, '-hls_flags', 'single_file', `sandbox/streams/${name}.m3u8`),
    'close',
  )
}

async function make(name, { goods, floats, key }, page, { picture, hueOf }) {
  const drawing = icon => picture(`/emoji/${icon}`)
  const shots = Object.entries(goods).map(([icon, name]) => ({
    ...{ drawing: drawing(icon), name },
    hue: Math.round(hueOf(drawing(icon)) ?? 215),
  }))
  await page.evaluate(prepare, { goods: shots, floats: drawing(floats), rate, seconds })
  const sound = join(tmpdir(), `${name}.pcm`)
  writeFileSync(sound, tune(key))
  const clip = `sandbox/videos/${name}.mp4`
  const pictures = ['-f', 'image2pipe', '-c:v', 'png', '-framerate', rate, '-i', '-']
  const heard = ['-f', 's16le', '-ar', tone, '-ac', 1, '-i', sound]
  // Each second begins with a whole picture, so that it can be cut there.
  const video = [
    '-c:v',
    'libx264',
    '-tune',
    'animation',
    '-preset',
    'veryslow',
    '-crf',
    30,
    '-pix_fmt',
    'yuv420p',
  ]
  // Each second begins with a whole picture, so that it can be cut there.
  const cuts = ['-g', rate, '-keyint_min', rate, '-sc_threshold', 0]
  const coder = run(
    ...[...pictures, ...heard, ...video, ...cuts, '-c:a', 'aac', '-b:a', '40k', '-t', seconds].map(String),
    ...['-movflags', '+faststart', clip],
  )
  for (let index = 0; index < rate * seconds; index++)
    coder.stdin.write(Buffer.from(await page.evaluate(index => globalThis.draw(index), index), 'base64'))
  coder.stdin.end()
  await once(coder, 'close')
  rmSync(sound)
  await once(run('-i', clip, '-frames:v', '1', '-q:v', '6', `sandbox/videos/${name}.jpg`), 'close')
  const small = [...video, ...cuts].map(String)
  await cut(clip, name, ['-c', 'copy'])
  await cut(clip, `${name}-small`, ['-an', '-vf', 'scale=270:-2', ...small])
}

const [chosen, browser, { module: pictures }] = [
  process.argv.slice(2),
  await openBrowser(),
  await runnerImport('./sandbox/pictures.ts'),
]
const page = await browser.newPage()
for (const [name, clip] of Object.entries(clips))
  if (!chosen.length || chosen.includes(name)) await make(name, clip, page, pictures)
await browser.close()
