// What a phone has to do while a finger goes through a thousand rows.
import { enterWorld, phone, watchRest } from './phone.js'

const pages = 100

const lists = {
  goods: { at: 'pages/product/list', asks: '**/product/lists?**' },
  orders: { at: 'pages/user/order/order', asks: '**/order/getOrderList?**' },
  posts: { at: 'pages/find', asks: '**/find/find/getList?**' },
  stores: { at: 'pages/tuandian', asks: '**/shop/list?**' },
}

/**
 * A list of so many pages, with the same few rows again and again, each time with numbers of their own.
 * @param {import('@playwright/test').Page} page
 * @param {string} asks What the page asks for it.
 * @param {number} pages
 */
export async function repeatRows(page, asks, pages, change = row => row) {
  let first
  await page.route(asks, async route => {
    const current_page = Number(new URL(route.request().url()).searchParams.get('page'))
    first ??= await (await route.fetch()).json()
    const rows = first.data.data
    // Some lists tell no last page: theirs is the one without rows.
    const data = Array.from({ length: current_page > pages ? 0 : 10 }, (_, index) =>
      change({ ...rows[index % rows.length], id: current_page * 1000 + index }),
    )
    await route.fulfill({
      json: { ...first, data: { ...first.data, data, current_page, last_page: pages } },
    })
  })
}

/**
 * Tells how long the page has been at work, in ms on the processor: other programs that run beside it don't count.
 * @param {import('@playwright/test').CDPSession} devtools
 */
export async function watchWork(devtools) {
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' })
  return async () => {
    const { metrics } = await devtools.send('Performance.getMetrics')
    return metrics.find(({ name }) => name === 'TaskDuration').value * 1000
  }
}

/**
 * @param {import('@playwright/test').Browser} browser
 * @param {string} url
 * @param {(name: string, measured: unknown, target: string) => void} row
 */
export async function benchLists(browser, url, row) {
  for (const [name, list] of Object.entries(lists)) {
    const context = await browser.newContext(phone)
    const { signIn } = await enterWorld(context, url)
    await signIn('13800000001')
    const page = await context.newPage()
    const rest = watchRest(page)

    await repeatRows(page, list.asks, pages)
    await page.goto(`${url}/#/${list.at}`)
    await rest()

    const worked = await watchWork(await context.newCDPSession(page))

    /** Scrolls from the top until no more rows come, or for so many frames; the work for one. */
    const scroll = async (step, most = Infinity) => {
      const before = await worked()
      const frames = await page.evaluate(
        async ([step, most]) => {
          const areas = [...document.querySelectorAll('.page[data-top] *')]
          // Panes beside it may scroll, too.
          const scroller = areas.findLast(
            area =>
              /auto|scroll/.test(getComputedStyle(area).overflowY) &&
              area.scrollHeight > area.clientHeight &&
              area.getBoundingClientRect().left === 0,
          )
          scroller.scrollTop = 0
          let frames = 0
          for (let still = 0; still < 60 && frames < most; frames++) {
            const top = scroller.scrollTop
            scroller.scrollTop += step
            await new Promise(requestAnimationFrame)
            still = scroller.scrollTop === top ? still + 1 : 0
          }
          return frames
        },
        [step, most],
      )
      return `${(((await worked()) - before) / frames).toFixed(1)} ms`
    }
    const target = '< 4 ms: a phone takes four times as long'
    row(`work for a frame while 1000 ${name} are loaded`, await scroll(300), target)
    row(`work for a frame while the ${name} fly by again`, await scroll(60, 1200), target)
    await context.close()
  }
}
