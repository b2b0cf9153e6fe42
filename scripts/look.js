// npm run look -- 'pages/product/goods?id=1' [phone number] [--tap 加入购物车]… [--wait 500] [--world name]
// Takes two pictures of a page: the screen of a phone, and the page's whole length.
import { parseArgs } from 'node:util'
import { enterWorld, openBrowser, phone, tap, watchRest } from './phone.js'
import { install, runningApp } from './tools.js'

const {
  values: { tap: taps, wait, world },
  positionals: [path = 'pages/index', mobile],
} = parseArgs({
  allowPositionals: true,
  options: {
    tap: { type: 'string', multiple: true, default: [] },
    wait: { type: 'string', default: '0' },
    world: { type: 'string' },
  },
})

// Has to come first: `openBrowser` imports Playwright, which may be missing until now.
install()
const [app, browser] = await Promise.all([runningApp(), openBrowser()])

const context = await browser.newContext(phone)
/**
 * The world's cookie and the sign-in must be in the context before a page loads. Without
 * `--world`, each run gets a new world.
 */
const { signIn } = await enterWorld(context, app.url, world)
if (mobile) await signIn(mobile)

const page = await context.newPage()
page.on('pageerror', error => console.error(error.stack))
page.on('console', message => ['error', 'warning'].includes(message.type()) && console.error(message.text()))

/**
 * Watching starts before `goto`, or the first requests would go uncounted.
 */
const rest = watchRest(page)
await page.goto(`${app.url}/#/${path.replace(/^\//, '')}`)
await rest()
for (const text of taps) {
  await tap(page, text)
  await rest()
}
await page.waitForTimeout(Number(wait))

const shown = await page.locator('.page[data-top]').getAttribute('data-route')
if (!path.includes(shown)) console.log(`The app went to ${shown}.`)

/**
 * `pages/product/goods?id=1` becomes `looks/product-goods-id-1`.
 */
const name = `looks/${path.replace(/^\/?pages\//, '').replace(/[^\w-]+/g, '-')}`
await page.screenshot({ path: `${name}.png`, animations: 'disabled' })

/**
 * The page scrolls within `.scroller`, so the screen itself has to grow by what is hidden there:
 * with 1300 px hidden, 844 becomes 2144. It stops at 8000.
 */
const hidden = await page
  .locator('.page[data-top] .scroller')
  .evaluate(scroller => scroller.scrollHeight - scroller.clientHeight)
const { width, height } = phone.viewport
await page.setViewportSize({ width, height: Math.min(height + hidden, 8000) })
// A taller screen may make the page load more.
await rest()
await page.screenshot({ path: `${name}-whole.png`, animations: 'disabled' })

console.log(`${name}.png\n${name}-whole.png`)
await browser.close()
// Ends only an app that was started here: for one that ran already, `close` does nothing.
await app.close()
