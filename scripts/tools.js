// What the scripts and the journeys share. Packages are imported only where they are used: `install` may have to bring
// them first.
import { execSync } from 'node:child_process'
import { randomUUID } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'

/** Does node_modules hold what the lock file names? Packages for other systems are left out there. */
function isInstalled() {
  const packages = file => JSON.parse(readFileSync(file, 'utf8')).packages
  if (!existsSync('node_modules/.package-lock.json')) return false
  const present = packages('node_modules/.package-lock.json')
  return Object.entries(packages('package-lock.json')).every(
    ([path, { version, optional }]) => !path || optional || present[path]?.version === version,
  )
}

export function install() {
  if (isInstalled()) return
  console.log('Installing packages …')
  execSync('npm ci --include=dev --no-audit --no-fund --loglevel=error', { stdio: 'inherit' })
}

const onPath = (...names) =>
  names
    .flatMap(name => process.env.PATH.split(delimiter).map(folder => join(folder, name)))
    .find(file => existsSync(file))

/** The browser of this machine; without one, Playwright looks for its own download. */
export const findBrowser = () =>
  process.env.CHROMIUM || onPath('chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable')

export function installBrowser() {
  if (findBrowser()) return
  const debianRoot =
    process.getuid?.() === 0 &&
    existsSync('/etc/os-release') &&
    /^ID=debian$/m.test(readFileSync('/etc/os-release', 'utf8'))
  console.log('Installing a browser …')
  try {
    execSync(
      debianRoot
        ? 'apt-get update && apt-get install -y -o DPkg::Lock::Timeout=300 chromium fonts-noto-cjk'
        : 'npx playwright install chromium',
      { stdio: 'pipe', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } },
    )
  } catch {
    console.error(
      'No browser found: install Chromium or Chrome, or name one in the environment variable CHROMIUM.',
    )
    process.exit(1)
  }
}

const note = '.sandbox/running.json'

/** Starts the app with its sandbox: from the sources, or as `vite build` left it. Port 0 takes any free one. */
export async function serve({ built = false, port = 0, host = undefined } = {}) {
  const vite = await import('vite')
  const options = { port, host }
  const server = built
    ? await vite.preview({ logLevel: 'warn', preview: options })
    : await vite.createServer({ logLevel: 'warn', server: options }).then(server => server.listen())
  const { local, network } = server.resolvedUrls
  return { url: local[0].replace(/\/$/, ''), network, close: () => server.close() }
}

/** Lets `look` and the journeys find the app that `npm start` keeps running. */
export function announce(url) {
  mkdirSync('.sandbox', { recursive: true })
  writeFileSync(note, JSON.stringify({ url, pid: process.pid }))
}

/** The app that runs already, else one that lives until `close`. */
export async function runningApp() {
  const close = () => {}
  if (process.env.APP_URL) return { url: process.env.APP_URL, close }
  try {
    const { url, pid } = JSON.parse(readFileSync(note, 'utf8'))
    process.kill(pid, 0)
    return { url, close }
  } catch {
    return serve()
  }
}

export const phone = {
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 2,
  isMobile: true,
  hasTouch: true,
  locale: 'zh-CN',
  timezoneId: 'Asia/Shanghai',
}

export const browserOptions = {
  executablePath: findBrowser(),
  // Everything that the app shows comes from its own server.
  args: ['--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE localhost, EXCLUDE 127.0.0.1'],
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
 * Watches a page's requests. What it gives back waits until they are answered, what comes of them stands and no mask
 * covers the page, or until patience ends.
 * @param {import('@playwright/test').Page} page
 */
export function watchRest(page) {
  const pending = new Set()
  page.on('request', request => request.resourceType() !== 'media' && pending.add(request))
  page.on('requestfinished', request => pending.delete(request))
  page.on('requestfailed', request => pending.delete(request))
  return async (patience = 3000) => {
    const end = Date.now() + patience
    for (let calm = 0; calm < 3 && Date.now() < end; await page.waitForTimeout(20))
      calm = pending.size || (await page.locator('[data-mask]').count()) ? 0 : calm + 1
  }
}

/**
 * Gives a browser context a world of its own on the server, and the deeds there that no page can do.
 * @param {import('@playwright/test').BrowserContext} context
 * @param {string} url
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
