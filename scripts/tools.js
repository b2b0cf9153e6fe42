// Brings what the scripts need: packages, a browser, the running app. Packages are imported only where they are used,
// since `install` may have to bring them first.
import { execSync } from 'node:child_process'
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

/**
 * The browser of this machine, best the one that never had a window: it starts the app at a quarter of the cost. Without
 * one, Playwright looks for its own download.
 */
export const findBrowser = () =>
  process.env.CHROMIUM ||
  onPath('chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable')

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
        ? 'apt-get update && apt-get install -y -o DPkg::Lock::Timeout=300 chromium-headless-shell fonts-noto-cjk'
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
    await fetch(url)
    return { url, close }
  } catch {
    return serve()
  }
}
