// How a live room stands up to a crowd, and how the list of rooms scrolls while they play.
import { watchFrames } from './bench-chat.js'
import { drag, enterWorld, phone, watchRest } from './phone.js'

const seconds = 60
/** Messages and likes a second. */
const pace = 20
const rooms = 20

/**
 * Goes slowly through a list and back again. It takes a finger to see all frames: Chromium draws only half of them while
 * several videos play and nobody touches the screen.
 */
async function wander(page, time) {
  const end = Date.now() + time
  for (let stroke = 0; Date.now() < end; stroke++) {
    const isBack = stroke % 8 >= 4
    await drag(page, { x: 100, y: isBack ? 260 : 740 }, { y: isBack ? 480 : -480 }, 60)
  }
}

/**
 * @param {import('@playwright/test').Browser} browser
 * @param {string} url
 * @param {(name: string, measured: unknown, target: string) => void} row
 */
export async function benchLive(browser, url, row) {
  const context = await browser.newContext(phone)
  const { signIn, control } = await enterWorld(context, url)
  await signIn('13800000001')
  const page = await context.newPage()
  const rest = watchRest(page)
  const devtools = await context.newCDPSession(page)
  const slow = rate => devtools.send('Emulation.setCPUThrottlingRate', { rate })

  await page.goto(`${url}/#/pages/apps/find/details/live?id=1`)
  await rest()
  await page.locator('video').waitFor()
  await slow(4)
  const crowd = await watchFrames(page, async () => {
    const times = seconds * pace
    await control('talkLive', { live: 1, user: 14, text: '第', times })
    await control('likeLive', { live: 1, user: 14, times })
    await control('giveLive', { live: 1, user: 14, gift: 2, quantity: seconds / 3 })
    await page.waitForTimeout(seconds * 1000)
  })
  row(`a frame in a live room with ${pace} messages and likes a second (19 of 20)`, crowd, '< 20 ms')
  await slow(1)

  await page.route('**/corvex.live/index?**', async route => {
    const answer = await (await route.fetch()).json()
    const onAir = answer.data.filter(({ state, locked }) => state === 1 && !locked)
    const data = Array.from({ length: onAir.length && rooms }, (_, id) => ({
      ...onAir[id % onAir.length],
      id,
    }))
    await route.fulfill({ json: { ...answer, data } })
  })
  await page.evaluate(() => window.app.relaunch('/pages/find?type=live'))
  await rest()
  await slow(4)
  const scrolling = await watchFrames(page, () => wander(page, 15_000))
  row(`a frame while ${rooms} rooms on air go by (19 of 20)`, scrolling, '< 20 ms')
  // What is in sight begins to play once the list stands still.
  await page.waitForTimeout(2000)
  const playing = await page.locator('.page[data-top] [role=link] video').count()
  row('previews that play then', playing, '<= 6, as many as are in sight')
  await context.close()
}
