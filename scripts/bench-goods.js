// What a phone has to do while a finger goes through a thousand goods.
import { enterWorld, phone, watchRest } from './phone.js'

const pages = 100

/**
 * @param {import('@playwright/test').Browser} browser
 * @param {string} url
 * @param {(name: string, measured: unknown, target: string) => void} row
 */
export async function benchGoods(browser, url, row) {
  const context = await browser.newContext(phone)
  await enterWorld(context, url)
  const page = await context.newPage()
  const rest = watchRest(page)

  // The same goods again and again, each time with numbers of their own.
  let first
  await page.route('**/product/lists?**', async route => {
    const current_page = Number(new URL(route.request().url()).searchParams.get('page'))
    first ??= await (await route.fetch()).json()
    const data = first.data.data.map(card => ({ ...card, id: card.id + current_page * 100_000 }))
    await route.fulfill({ json: { ...first, data: { ...first.data, data, current_page, last_page: pages } } })
  })
  await page.goto(`${url}/#/pages/product/list`)
  await rest()

  // Time on the processor: other programs that run beside it don't count.
  const devtools = await context.newCDPSession(page)
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' })
  const worked = async () => {
    const { metrics } = await devtools.send('Performance.getMetrics')
    return metrics.find(({ name }) => name === 'TaskDuration').value * 1000
  }

  /** Scrolls from the top until no more goods come; the work for a frame. */
  async function scroll() {
    const before = await worked()
    const frames = await page.evaluate(async () => {
      const { scroller } = window.app.topPage()
      scroller.scrollTop = 0
      let frames = 0
      for (let still = 0; still < 60; frames++) {
        const top = scroller.scrollTop
        scroller.scrollTop += 60
        await new Promise(requestAnimationFrame)
        still = scroller.scrollTop === top ? still + 1 : 0
      }
      return frames
    })
    return `${(((await worked()) - before) / frames).toFixed(1)} ms`
  }
  const target = '< 4 ms: a phone takes four times as long'
  row('work for a frame while 1000 goods are loaded', await scroll(), target)
  row('work for a frame while they fly by again', await scroll(), target)
  await context.close()
}
