// npm run bench -- [page]
// Measures the built app in real Chromium, under a slow 4G network and on a processor four times slower than this one.
import { execSync } from 'node:child_process'
import { benchAnchor } from './bench-anchor.js'
import { benchChat } from './bench-chat.js'
import { benchLists } from './bench-lists.js'
import { benchLive } from './bench-live.js'
import { benchPacket } from './bench-packet.js'
import { benchStarts, ms, slowNetwork } from './bench-starts.js'
import { benchVideos } from './bench-videos.js'
import { enterWorld, openBrowser, phone, watchRest } from './phone.js'
import { install, serve } from './tools.js'

const target = `/${process.argv[2] ?? 'pages/product/goods?id=1'}`

install()
execSync('npx vite build --logLevel warn', { stdio: 'inherit' })
const app = await serve({ built: true })
const browser = await openBrowser()

/** A slow phone of a member who opens the app for the first time. */
async function slowPhone() {
  const context = await browser.newContext(phone)
  const { signIn } = await enterWorld(context, app.url)
  await signIn('13800000001')
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Network.emulateNetworkConditions', slowNetwork)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  return { context, page, devtools, rest: watchRest(page) }
}

const { page, devtools, rest } = await slowPhone()

/** From the wish to the first frame that shows another page, in ms. */
const travel = url =>
  page.evaluate(async url => {
    const top = () => document.querySelector('.page[data-top]')
    const frame = () => new Promise(requestAnimationFrame)
    const from = top()
    const start = performance.now()
    if (url) void window.app.open(url)
    else window.app.back()
    while (top() === from) await frame()
    await frame()
    return performance.now() - start
  }, url)

/** Of the code, and how much there is of the document. */
async function memory() {
  await devtools.send('HeapProfiler.collectGarbage')
  const { usedSize } = await devtools.send('Runtime.getHeapUsage')
  const { nodes } = await devtools.send('Memory.getDOMCounters')
  return { usedSize, nodes }
}

/** The memory with 50 pages open, and when they are closed again. */
async function fiftyPages() {
  for (let count = 0; count < 50; count++) {
    await page.evaluate(url => window.app.open(url), target)
    await rest()
  }
  const deep = await memory()
  await page.evaluate(() => window.app.back(50))
  await page.waitForTimeout(1000)
  return [deep, await memory()]
}

const rows = {}
/** What is counted, what came out, and what it should reach. */
const row = (name, measured, target) => {
  rows[name] = { measured, target }
  console.log(name, '·', measured)
}

await benchStarts(browser, app.url, row)

await page.goto(app.url)
await rest(10_000)
// The pages that links lead to come one at a time, with pauses between them.
await page.waitForTimeout(5000)
for (const [name, tab] of Object.entries({ 数仓: 'indexs', 数店: 'tuandian', 我的: 'user' })) {
  row(`the first tap on ${name}`, ms([await travel(`/pages/${tab}`)]), '< 150 ms')
  await rest(10_000)
  await page.evaluate(() => window.app.open('/pages/index'))
  await rest(10_000)
}
row('the first tap on a page', ms([await travel(target)]), '< 150 ms')
await rest(10_000)
if (await page.evaluate(() => window.app.stack.length > 1)) {
  await travel()
  const there = []
  const back = []
  for (let time = 0; time < 9; time++) {
    there.push(await travel(target))
    await rest()
    back.push(await travel())
    await rest()
  }
  row('later taps on it', ms(there), '< 80 ms')
  row('back', ms(back), '< 50 ms')

  await devtools.send('Network.emulateNetworkConditions', {
    ...slowNetwork,
    latency: 0,
    downloadThroughput: -1,
  })
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  // What the browser keeps for itself, such as compiled code, is there after the first time.
  const [, before] = await fiftyPages()
  const [deep, after] = await fiftyPages()
  const megabytes = bytes => `${(bytes / 2 ** 20).toFixed(1)} MB`
  const more = part => `${((after[part] / before[part] - 1) * 100).toFixed(0)} % more`
  row('memory of the code with 50 pages open', megabytes(deep.usedSize), '< 50 MB')
  row('nodes of the document with 50 pages open', deep.nodes, '< 50000')
  row(
    'memory of the code when they are closed',
    `${megabytes(after.usedSize)}, ${more('usedSize')}`,
    '< 10 % more',
  )
  row('nodes of the document when they are closed', `${after.nodes}, ${more('nodes')}`, '< 10 % more')
} else console.log(`There is no page ${target} yet.`)

// What a browser holds of many pages, or of thousands of rows, slows down its frames.
await browser.close()
const second = await openBrowser()
await benchLists(second, app.url, row)
await second.close()
const fresh = await openBrowser()
await benchChat(fresh, app.url, row)
await benchPacket(fresh, app.url, row)
await benchLive(fresh, app.url, row)
await benchAnchor(fresh, app.url, row)
await benchVideos(fresh, app.url, row)

console.table(rows)
await fresh.close()
await app.close()
