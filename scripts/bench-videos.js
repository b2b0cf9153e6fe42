// How short videos follow a finger, and what two hundred of them leave behind.
import { readFileSync } from 'node:fs'
import { repeatRows, watchWork } from './bench-lists.js'
import { ms, slowNetwork } from './bench-starts.js'
import { drag, enterWorld, phone } from './phone.js'

const count = 200

/** Tells when the next video has moved, and when the swipe has come to its end, in ms from where the finger lets go. */
async function watchSwipe() {
  const shown = () => document.querySelector('.page[data-top] [data-current]')
  const before = shown()
  const letGo = await new Promise(done => addEventListener('touchend', () => done(performance.now()), true))
  while (shown() === before) await new Promise(requestAnimationFrame)
  const video = shown().querySelector('video')
  const since = () => performance.now() - letGo
  const moves = async () => {
    while (!video.currentTime) await new Promise(done => video.requestVideoFrameCallback(done))
    return since()
  }
  const [glide] = shown().parentElement.getAnimations()
  return Promise.all([moves(), glide.finished.then(since)])
}

/**
 * @param {import('@playwright/test').Browser} browser
 * @param {string} url
 * @param {(name: string, measured: unknown, target: string) => void} row
 */
export async function benchVideos(browser, url, row) {
  const context = await browser.newContext(phone)
  await enterWorld(context, url)
  const page = await context.newPage()

  // Each at an address of its own: else they would come from the browser's cache.
  const apart = post => ({ ...post, video: { ...post.video, url: `${post.video.url}?${post.id}` } })
  await repeatRows(page, '**/find/find/getList?**', count / 10, apart)
  await page.goto(`${url}/#/pages/apps/find/details/video?id=1000`)
  await page.waitForTimeout(3000)

  const devtools = await context.newCDPSession(page)
  const swipe = () => drag(page, { x: 150, y: 600 }, { y: -250 })

  await devtools.send('Network.enable')
  await devtools.send('Network.emulateNetworkConditions', slowNetwork)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const [moves, ends] = [[], []]
  for (let time = 0; time < 9; time++) {
    await page.waitForTimeout(3000)
    const watched = page.evaluate(watchSwipe)
    await page.waitForTimeout(100)
    await swipe()
    const [moved, ended] = await watched
    moves.push(moved)
    ends.push(ended)
  }
  row('the next video moves after a swipe', ms(moves), `before it has ended, after ${ms(ends)}`)
  // Whoever watches the network has the browser keep a copy of every video. Playwright does, too: some 60 MB in the end.
  await devtools.send('Network.disable')
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 })

  /** What the page's process can't do without, in MB: the heap doesn't show what videos take. */
  async function memory() {
    await page.waitForTimeout(60_000)
    const all = await browser.newBrowserCDPSession()
    // Pictures that were drawn before are kept as long as there is room.
    await all.send('Memory.simulatePressureNotification', { level: 'critical' })
    await devtools.send('HeapProfiler.collectGarbage')
    await page.waitForTimeout(2000)
    const { processInfo } = await all.send('SystemInfo.getProcessInfo')
    const sizes = processInfo
      .filter(({ type }) => type === 'renderer')
      .map(({ id }) => Number(/^Pss:\s+(\d+)/m.exec(readFileSync(`/proc/${id}/smaps_rollup`, 'utf8'))[1]))
    return Math.max(...sizes) / 1024
  }
  const few = await memory()

  const worked = await watchWork(devtools)
  await page.evaluate(() => {
    window.frames = 0
    const next = () => requestAnimationFrame(next, window.frames++)
    next()
  })
  const before = await worked()
  for (let seen = 10; seen < count; seen++) {
    await swipe()
    await page.waitForTimeout(400)
  }
  const work = ((await worked()) - before) / (await page.evaluate(() => window.frames))
  row(`work for a frame while ${count} videos are swiped`, `${work.toFixed(1)} ms`, '< 4 ms')
  const many = await memory()
  row(
    `memory a minute after ${count} videos`,
    `${Math.round(many)} MB`,
    `${Math.round(few)} MB, as after 10, and 60 MB of copies`,
  )
  await context.close()
}
