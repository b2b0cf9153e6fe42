// How a conversation stands up to a shop that writes 200 messages a second, and to a finger that goes through all of them.
import { enterWorld, phone, watchRest } from './phone.js'

const seconds = 10
const pace = 200

/** The time between two frames, in ms, while something goes on in the page. */
export const watchFrames = async (page, work) => {
  await page.evaluate(() => {
    const gaps = (window.gaps = [])
    let last = performance.now()
    const next = now => {
      gaps.push(now - last)
      last = now
      if (window.gaps) requestAnimationFrame(next)
    }
    requestAnimationFrame(next)
  })
  await work()
  const gaps = await page.evaluate(() => {
    const { gaps } = window
    window.gaps = undefined
    return gaps.sort((a, b) => b - a)
  })
  const at = share => `${Math.round(gaps[Math.floor(gaps.length * share)])} ms`
  return `${at(0.05)}, longest ${at(0)}`
}

/** Scrolls as far as it goes, so many px a frame, and tells which messages of the flood came by. */
async function goThrough(pace) {
  const list = document.querySelector('.page[data-top] .flex-col-reverse')
  const said = new Map()
  for (let still = 0; still < 20;) {
    const before = list.scrollTop
    list.scrollTop += pace
    await new Promise(requestAnimationFrame)
    still = list.scrollTop === before ? still + 1 : 0
    for (const row of list.querySelectorAll('li')) said.set(row, row.textContent)
  }
  return [...said.values()].filter(text => /第\d+$/.test(text))
}

/**
 * @param {import('@playwright/test').Browser} browser
 * @param {string} url
 * @param {(name: string, measured: unknown, target: string) => void} row
 */
export async function benchChat(browser, url, row) {
  const context = await browser.newContext(phone)
  const { signIn, control } = await enterWorld(context, url)
  await signIn('13800000001')
  const page = await context.newPage()
  const rest = watchRest(page)
  await page.goto(`${url}/#/pages/notice/chat?shop_id=4`)
  await rest()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })

  const flood = await watchFrames(page, async () => {
    await control('say', { from: 3, to: 1, text: '第', times: seconds * pace })
    await page.waitForTimeout(seconds * 1000 + 500)
  })
  row(`a frame at ${pace} messages a second (19 of 20)`, flood, '< 50 ms')

  const scrolling = await watchFrames(page, () => page.evaluate(goThrough, -300))
  const texts = await page.evaluate(goThrough, 300)
  row('of them that came by, and different ones', `${texts.length}, ${new Set(texts).size}`, seconds * pace)
  row('a frame while they fly by (19 of 20)', scrolling, '< 50 ms')
  await context.close()
}
