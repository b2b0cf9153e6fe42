import { test as base, expect, type BrowserContext } from '@playwright/test'
import { drag, enterWorld, inSight, tap, watchRest } from '../scripts/phone.js'

export { expect }

declare global {
  interface Window {
    app: {
      open(url: string): Promise<void>
      back(pages?: number): void
      relaunch(url: string): Promise<void>
      stack: { route: string }[]
    }
  }
}

/** A person with a phone, in a world of their own on the server. `page` has all that Playwright can do besides. */
async function takePhone(context: BrowserContext, url: string, world?: string) {
  const page = await context.newPage()
  const { control, signIn } = await enterWorld(context, url, world)
  const rest = watchRest(page)
  const top = page.locator('.page[data-top]')
  const texts = (text: string | RegExp) => inSight(page).getByText(text).filter({ visible: true })
  const started = () => page.url() !== 'about:blank'

  /** What went wrong in the page: thrown and not caught, rejected and not handled, or caught by Vue. */
  const errors: string[] = []
  const note = (text: string) => errors.push(text.split('\n').slice(0, 4).join('\n'))
  page.on('pageerror', error => note(error.stack ?? error.message))
  page.on('console', message => {
    const missing = message.text().startsWith('Failed to load resource')
    if (message.type() === 'error' && !missing) note(message.text())
  })

  /** Whose answers were to get lost. A path that was renamed stays here, and the journey hasn't tried a thing. */
  const unasked = new Set<string>()

  const fill = (placeholder: string, text: string) => top.getByPlaceholder(placeholder).fill(text)

  return {
    page,
    top,
    errors,
    unasked,
    /** The policy speaks up when a text that would act is merely read, before anything of it is shown. */
    forgiveRefusals: () =>
      errors.splice(0, Infinity, ...errors.filter(error => !error.includes('Content Security Policy'))),
    /** Waits until everything that was asked for has come, or three seconds have gone by. */
    rest,
    /** What no page can do: `control('passTime', { days: 1 })`. */
    control,

    /** The server does what it is asked for next at this path, but its answer gets lost. */
    loseAnswer(path: string) {
      unasked.add(path)
      return page.route(
        `**${path}`,
        async route => {
          unasked.delete(path)
          await route.fetch()
          await route.abort()
        },
        { times: 1 },
      )
    },

    async signIn(mobile: string) {
      // An open app would start anew by itself, at a moment of its own.
      const open = started()
      if (open) await page.goto('about:blank')
      await signIn(mobile)
      if (open) await page.goBack()
    },

    /** Opens a page on top of the others, or starts the app there. */
    async open(path: string) {
      const isStarted = started()
      if (!isStarted) await page.goto(`/#/${path}`)
      // Also one that has just been loaded anew takes a moment.
      await page.locator('html[data-ready]').waitFor()
      if (isStarted) await page.evaluate(url => window.app.open(url), `/${path}`)
    },

    /** Taps once what came before has had its effect: a dialog may be on its way. */
    async tap(text: string) {
      await rest()
      await tap(page, text)
    },

    /** Loads the page anew once the address is that of what shows, which the browser may learn a little later. */
    async reload() {
      await rest()
      // What lay over the first page had an entry of its own, which goes a moment later. What still does keeps it.
      const isGone = () => history.state?.at < window.app.stack.length
      await page.waitForFunction(isGone, undefined, { timeout: 1000 }).catch(() => {})
      await page.reload()
    },

    /** Draws the row with this text aside, by so many px. */
    async swipe(text: string, distance: number) {
      await rest()
      const { x, y, width } = (await texts(text).first().boundingBox())!
      await drag(page, { x: x + width / 2, y: y + 5 }, { x: distance })
    },

    /** Draws what fills the screen up or down, by so many px. */
    draw: (distance: number) => drag(page, { x: 150, y: 450 - distance / 2 }, { y: distance }),

    /** Types into the field with this placeholder. */
    fill,

    /** Taps what takes pictures, and chooses these from the album. */
    async choosePictures(
      button: string,
      ...files: (string | { name: string; mimeType: string; buffer: Buffer })[]
    ) {
      const album = page.waitForEvent('filechooser')
      await top.getByRole('button', { name: button }).last().tap()
      await (await album).setFiles(files as string[])
    },

    /** Logs in on the login page, when the app has led there. */
    async logIn(mobile: string) {
      await fill('请输入手机号', mobile)
      await fill('请输入验证码', '888888')
      await top.getByRole('checkbox').tap()
      await tap(page, '登录')
    },

    sees: (text: string | RegExp) => expect(texts(text).first()).toBeVisible(),
    seesNo: (text: string | RegExp) => expect(texts(text)).toHaveCount(0),

    isAt: (path: string) => expect(top).toHaveAttribute('data-route', path),

    /** The code in the newest text message that a number got. */
    async codeFor(mobile: string): Promise<string> {
      const codes: { mobile: string; code: string }[] = await (
        await page.request.get('/sandbox/codes')
      ).json()
      return codes.find(message => message.mobile === mobile)!.code
    },
  }
}

export type Phone = Awaited<ReturnType<typeof takePhone>>

function passes({ errors, unasked }: Phone) {
  expect(errors).toEqual([])
  expect([...unasked], 'answers that were to get lost').toEqual([])
}

export const test = base.extend<{ phone: Phone; other: Phone }>({
  phone: async ({ context, baseURL }, use) => {
    const phone = await takePhone(context, baseURL!)
    await use(phone)
    passes(phone)
  },

  /** Somebody else's, in the same world. */
  other: async ({ context, phone, browser, baseURL }, use) => {
    const cookies = await context.cookies()
    const world = phone && cookies.find(({ name }) => name === 'sandbox-world')!.value
    const second = await browser.newContext()
    const other = await takePhone(second, baseURL!, world)
    await use(other)
    passes(other)
    await second.close()
  },
})
