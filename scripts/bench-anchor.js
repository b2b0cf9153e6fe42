// What two minutes on air leave behind in the memory of the phone that sends, and of one that watches.
import { enterWorld, phone, watchRest } from './phone.js'

/**
 * @param {import('@playwright/test').Browser} browser
 * @param {string} url
 * @param {(name: string, measured: unknown, target: string) => void} row
 */
export async function benchAnchor(browser, url, row) {
  const world = `anchor-${Date.now()}`

  /** @param {string} mobile @param {string} path */
  async function take(mobile, path) {
    const context = await browser.newContext(phone)
    const { signIn } = await enterWorld(context, url, world)
    await signIn(mobile)
    const page = await context.newPage()
    const rest = watchRest(page)
    await page.goto(`${url}/#/${path}`)
    await rest()
    const devtools = await context.newCDPSession(page)
    /** With what lies outside of the code's own memory, such as pieces of a stream. */
    async function memory() {
      await devtools.send('HeapProfiler.collectGarbage')
      const { usedSize, embedderHeapUsedSize, backingStorageSize } =
        await devtools.send('Runtime.getHeapUsage')
      return usedSize + embedderHeapUsedSize + backingStorageSize
    }
    return { page, memory, close: () => context.close() }
  }

  const anchor = await take('13800000003', 'pages/shop/live/live')
  await anchor.page.getByText('开始直播').last().tap()
  await anchor.page.getByLabel('打赏排行榜').waitFor()
  await anchor.page.waitForTimeout(3000)
  const viewer = await take('13800000001', 'pages/find?type=live')
  await viewer.page.getByText('哇~直播间上新啦~').tap()
  // Until the first pieces are let go of.
  await viewer.page.waitForTimeout(30_000)
  const phones = { 'the phone that sends': anchor, 'one that watches': viewer }
  const before = new Map()
  for (const one of Object.values(phones)) before.set(one, await one.memory())
  await viewer.page.waitForTimeout(120_000)
  for (const [name, one] of Object.entries(phones)) {
    const more = (await one.memory()) - before.get(one)
    row(`memory of ${name} after two minutes on air`, `${(more / 2 ** 20).toFixed(1)} MB more`, '< 2 MB more')
    await one.close()
  }
}
