// A phone with the app in its hands: what the journeys, `look` and `bench` share.
import { randomUUID } from 'node:crypto'
import { findBrowser, installBrowser } from './tools.js'

export const phone = {
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 2,
  isMobile: true,
  hasTouch: true,
  locale: 'zh-CN',
  timezoneId: 'Asia/Shanghai',
  // In Zhengzhou, and apps may know.
  geolocation: { latitude: 34.7479, longitude: 113.7656 },
  permissions: ['geolocation'],
}

export const browserOptions = () => ({
  executablePath: findBrowser(),
  args: [
    // Everything that the app shows comes from its own server.
    '--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE localhost, EXCLUDE 127.0.0.1',
    // Two cameras and a microphone are there, allowed, and give a test signal.
    '--use-fake-device-for-media-stream=device-count=2',
    '--use-fake-ui-for-media-stream',
  ],
})

export async function openBrowser() {
  installBrowser()
  const { chromium } = await import('@playwright/test')
  return chromium.launch(browserOptions())
}

/**
 * What shows: the page on top, and what lies over it.
 * @param {import('@playwright/test').Page} page
 */
export const inSight = page => page.locator('.page[data-top], .frame > :not(.page)')

/**
 * Of several equal texts the last one counts: a dialog's before the page's, a button's before the title's.
 * @param {import('@playwright/test').Page} page
 * @param {string} text
 */
export const tap = (page, text) =>
  inSight(page).getByText(text, { exact: true }).filter({ visible: true }).last().tap()

/**
 * A finger that draws something along, from a point by so many px, and lets go on the way.
 * @param {import('@playwright/test').Page} page
 * @param {{ x: number, y: number }} from
 * @param {{ x?: number, y?: number }} by
 * @param {number} [steps] Each takes a frame.
 */
export async function drag(page, from, { x = 0, y = 0 }, steps = 4) {
  const touch = await page.context().newCDPSession(page)
  const start = Date.now() / 1000
  // The time is that of the finger: a busy page takes longer to hear of it.
  const send = (type, at, frame) =>
    touch.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: at === undefined ? [] : [{ x: from.x + x * at, y: from.y + y * at }],
      timestamp: start + frame / 60,
    })
  await send('touchStart', 0, 0)
  for (let step = 1; step <= steps; step++) await send('touchMove', step / steps, step)
  await send('touchEnd', undefined, steps + 1)
  await touch.detach()
}

/**
 * Watches a page's requests. What it gives back waits until they are answered, pages stand still and no mask covers
 * them, or until patience ends.
 * @param {import('@playwright/test').Page} page
 */
export function watchRest(page) {
  const pending = new Set()
  // A broadcast never rests.
  const goesOn = request => request.resourceType() === 'media' || request.url().includes('/stream/')
  page.on('request', request => goesOn(request) || pending.add(request))
  page.on('requestfinished', request => pending.delete(request))
  page.on('requestfailed', request => pending.delete(request))
  return async (patience = 3000) => {
    const end = Date.now() + patience
    for (let calm = 0; calm < 3 && Date.now() < end; await page.waitForTimeout(20))
      calm = pending.size || (await page.locator('[data-mask], [data-moving]').count()) ? 0 : calm + 1
  }
}

/**
 * Gives a browser context a world of its own on the server, and the deeds there that no page can do.
 * @param {import('@playwright/test').BrowserContext} context
 * @param {string} url
 * @param {string} [world]
 */
export async function enterWorld(context, url, world = randomUUID()) {
  await context.addCookies([{ name: 'sandbox-world', value: world, url }])

  /** @param {string} deed */
  async function control(deed, send = {}) {
    const reply = await context.request.post(`${url}/sandbox/${deed}`, { data: send })
    if (!reply.ok()) throw new Error(`${deed}: ${reply.status()} ${await reply.text()}`)
    return reply.json()
  }

  /** @param {string} mobile */
  async function signIn(mobile) {
    const { userinfo, token } = await control('signIn', { mobile })
    const values = { userinfo, token, 'corvex:user': { ...userinfo, isLogin: true } }
    const localStorage = Object.entries(values).map(([name, value]) => ({
      name,
      value: JSON.stringify(value),
    }))
    await context.setStorageState({
      cookies: await context.cookies(),
      origins: [{ origin: url, localStorage }],
    })
  }

  return { control, signIn }
}
