// npm run bench -- [page]
// Measures the built app in real Chromium, under a slow 4G network and on a processor four times slower than this one.
import { execSync } from 'node:child_process'
import { rmSync, writeFileSync } from 'node:fs'
import { benchChat } from './bench-chat.js'
import { benchLists } from './bench-lists.js'
import { benchPacket } from './bench-packet.js'
import { enterWorld, openBrowser, phone, watchRest } from './phone.js'
import { install, serve } from './tools.js'

const target = `/${process.argv[2] ?? 'pages/product/goods?id=1'}`

install()
execSync('npx vite build --logLevel warn', { stdio: 'inherit' })
const app = await serve({ built: true })
const browser = await openBrowser()
const slowNetwork = {
  offline: false,
  latency: 150,
  downloadThroughput: 1.6e6 / 8,
  uploadThroughput: 0.75e6 / 8,
}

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

/** Home is complete when nothing in sight is still to come: figures, tickers, goods and every picture. */
const complete = page =>
  page.waitForFunction(() => {
    const home = document.querySelector('.page[data-top]')
    if (!home?.querySelector('li[role=link]') || home.querySelector('[aria-label="0000000"]')) return false
    if (!/获得/.test(home.textContent) || !/领到/.test(home.textContent)) return false
    const pictures = [...home.querySelectorAll('img')].filter(picture => {
      const { top, left, right } = picture.getBoundingClientRect()
      return top < innerHeight && left < innerWidth && right > 0
    })
    return pictures.every(picture => picture.complete && picture.naturalWidth) && performance.now()
  })

const still = 'dist/still.html'

/** The same content as a page without any code: as quick as it can be. */
async function drawStill() {
  const { context, page } = await slowPhone()
  await page.goto(app.url)
  await complete(page)
  const html = await page.evaluate(() => {
    const { head, body } = document.cloneNode(true)
    for (const element of [head, body])
      for (const code of element.querySelectorAll('script, link, noscript')) code.remove()
    return `<!doctype html><html lang="zh-CN">${head.outerHTML}${body.outerHTML}</html>`
  })
  writeFileSync(still, html)
  await context.close()
}

async function timeOf(url) {
  const { context, page } = await slowPhone()
  const answered = []
  page.on('requestfinished', request => answered.push(request))
  await page.goto(url, { waitUntil: 'commit' })
  const time = await (await complete(page)).jsonValue()
  // The document brings styles as well.
  const code = answered.filter(request =>
    ['document', 'script', 'stylesheet'].includes(request.resourceType()),
  )
  const sizes = await Promise.all(code.map(request => request.sizes()))
  await context.close()
  return { time, bytes: sizes.reduce((sum, size) => sum + size.responseBodySize, 0) }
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

const middle = values => values.sort((a, b) => a - b)[values.length >> 1]
const ms = values => `${Math.round(middle(values))} ms`
const rows = {}
/** What is counted, what came out, and what it should reach. */
const row = (name, measured, target) => (rows[name] = { measured, target })

await drawStill()
const starts = []
const stills = []
for (let time = 0; time < 5; time++) {
  starts.push(await timeOf(app.url))
  stills.push(await timeOf(`${app.url}/still.html`))
}
rmSync(still)
const times = runs => runs.map(({ time }) => time)
row(
  'document, JavaScript and CSS until home is complete',
  `${(starts[0].bytes / 1024).toFixed(1)} KB`,
  '< 90 KB',
)
row('home is complete, with figures, tickers and pictures', ms(times(starts)), '1.5 × the next')
row('the same content as a page without code', ms(times(stills)), '')
row(
  'the first against the second',
  `${(middle(times(starts)) / middle(times(stills))).toFixed(2)} ×`,
  '< 1.5 ×',
)

await page.goto(app.url)
await rest(10_000)
row('the first tap on 数店', ms([await travel('/pages/tuandian')]), '< 400 ms')
await rest(10_000)
await page.evaluate(() => window.app.open('/pages/index'))
await rest(10_000)
row('the first tap on a page', ms([await travel(target)]), '< 400 ms')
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
  row('later taps on it', ms(there), '< 100 ms')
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

await page.close()
await benchLists(browser, app.url, row)
await benchChat(browser, app.url, row)
await benchPacket(browser, app.url, row)

console.table(rows)
await browser.close()
await app.close()
