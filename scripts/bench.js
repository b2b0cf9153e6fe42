// npm run bench -- [page]
// Measures the built app in real Chromium, under a slow 4G network and on a processor four times slower than this one.
import { execSync } from 'node:child_process'
import { benchChat } from './bench-chat.js'
import { benchLists } from './bench-lists.js'
import { enterWorld, openBrowser, phone, watchRest } from './phone.js'
import { install, serve } from './tools.js'

const target = `/${process.argv[2] ?? 'pages/product/goods?id=1'}`

install()
execSync('npx vite build --logLevel warn', { stdio: 'inherit' })
const app = await serve({ built: true })
const browser = await openBrowser()
const context = await browser.newContext(phone)
const { signIn } = await enterWorld(context, app.url)
await signIn('13800000001')
const page = await context.newPage()
const rest = watchRest(page)
const devtools = await context.newCDPSession(page)
const slowNetwork = {
  offline: false,
  latency: 150,
  downloadThroughput: 1.6e6 / 8,
  uploadThroughput: 0.75e6 / 8,
}
await devtools.send('Network.emulateNetworkConditions', slowNetwork)
await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })

/** The content of home shows when nothing covers it and a picture that the server named stands in it. */
async function firstLoad() {
  const answered = []
  page.on('requestfinished', request => answered.push(request))
  await page.goto(app.url, { waitUntil: 'commit' })
  const shown = await page.waitForFunction(() => {
    const top = document.elementFromPoint(195, 300)?.closest('.page[data-top]')
    return [...(top?.querySelectorAll('img') ?? [])].some(image => image.naturalWidth) && performance.now()
  })
  const requests = [...answered]
  // The document brings styles as well.
  const code = requests.filter(request =>
    ['document', 'script', 'stylesheet'].includes(request.resourceType()),
  )
  const sizes = await Promise.all(code.map(request => request.sizes()))
  return {
    time: await shown.jsonValue(),
    requests: requests.length,
    bytes: sizes.reduce((sum, size) => sum + size.responseBodySize, 0),
  }
}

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

async function memory() {
  await devtools.send('HeapProfiler.collectGarbage')
  return (await devtools.send('Runtime.getHeapUsage')).usedSize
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
const rows = {}
const row = (name, measured, target) => (rows[name] = { measured, target })

const first = await firstLoad()
row('JavaScript and CSS of the first load', `${(first.bytes / 1024).toFixed(1)} KB`, '< 90 KB')
row('requests until home shows its content', first.requests, '')
row('home shows its content', `${Math.round(first.time)} ms`, '< 1500 ms')

await rest(10_000)
await page.evaluate(url => window.app.open(url), target)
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
  row('from the tap to the page', `${Math.round(middle(there))} ms`, '< 100 ms')
  row('back', `${Math.round(middle(back))} ms`, '< 50 ms')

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
  row('memory with 50 pages open', megabytes(deep), '')
  row(
    'memory when they are closed',
    `${megabytes(after)}, ${((after / before - 1) * 100).toFixed(0)} % more`,
    '< 10 %',
  )
} else console.log(`There is no page ${target} yet.`)

await page.close()
await benchLists(browser, app.url, row)
await benchChat(browser, app.url, row)

console.table(rows)
await browser.close()
await app.close()
