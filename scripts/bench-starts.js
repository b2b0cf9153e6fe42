// How soon home, and what links and codes lead to, is complete on a slow phone that has never seen the app, beside a page
// that holds the same and no code.
import { rmSync, writeFileSync } from 'node:fs'
import { brotliCompressSync } from 'node:zlib'
import { enterWorld, phone } from './phone.js'

export const slowNetwork = {
  offline: false,
  latency: 150,
  downloadThroughput: 1.6e6 / 8,
  uploadThroughput: 0.75e6 / 8,
}

/** Where people start, and what stands there once it is complete, besides its pictures. */
const places = {
  home: {
    at: '',
    parts: ['li [role=link]'],
    texts: ['获得', '领到'],
    /** A counter that has yet to run. */
    lacks: '[aria-label="-------"]',
  },
  'a shared goods page': { at: '#/pages/product/goods?id=1', parts: ['nav'], texts: ['立即购买'] },
  'a cashier': { at: '#/pages/paymentWechat?shopId=4', parts: ['h1:not(:empty)'], texts: ['补贴联盟'] },
  'a red packet': { at: '#/pages/openRed/index?id=fu2026', parts: [], texts: ['開'] },
}

/** In the page: nothing in sight is still to come, be it figures, tickers, goods or pictures. */
function watchStart({ parts, texts, lacks }) {
  function isComplete() {
    // The document itself shows a closed red packet, and whoever taps on it has it opened.
    const top = document.querySelector('.page[data-top], body > .frame:not(.home-frame)')
    if (!top || !parts.every(part => top.querySelector(part))) return false
    if (lacks && top.querySelector(lacks)) return false
    if (!texts.every(text => top.textContent.includes(text))) return false
    const pictures = [...top.querySelectorAll('img')].filter(picture => {
      const { top, left, right } = picture.getBoundingClientRect()
      return top < innerHeight && left < innerWidth && right > 0
    })
    return pictures.every(picture => picture.complete && picture.naturalWidth)
  }
  function look() {
    if (!isComplete()) return requestAnimationFrame(look)
    window.completeAfter = performance.now()
    window.complete = document.cloneNode(true)
  }
  look()
}

/** In the page: the bytes of the document, which brings styles as well, and of the code that was there by then. */
const codeSize = () =>
  performance
    .getEntries()
    .filter(({ entryType, name }) => entryType === 'navigation' || /\.(js|css)$/.test(name))
    .filter(({ responseEnd }) => responseEnd < window.completeAfter)
    .reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0)

/** In the page: itself, as it stood when it was complete, without what it is made by. */
function withoutCode() {
  const { head, body } = window.complete
  for (const element of [head, body])
    for (const code of element.querySelectorAll('script, link, noscript')) code.remove()
  return `<!doctype html><html lang="zh-CN">${head.outerHTML}${body.outerHTML}</html>`
}

/**
 * A member opens an address for the first time, or once more after `visits`. The tab has no tool attached beyond what
 * slows it down: those that listen for errors have the engine note where each function came from, which only pages with
 * code would pay for.
 * @param {import('@playwright/test').Browser} browser
 * @param {string} url
 */
async function start(browser, url, place, { html = false, visits = 1 } = {}) {
  const context = await browser.newContext(phone)
  await (await enterWorld(context, new URL(url).origin)).signIn('13800000001')
  const { cookies, origins } = await context.storageState()
  await context.close()

  const devtools = await browser.newBrowserCDPSession()
  const { browserContextId } = await devtools.send('Target.createBrowserContext')
  const { targetId } = await devtools.send('Target.createTarget', { url: 'about:blank', browserContextId })
  const { sessionId } = await devtools.send('Target.attachToTarget', { targetId, flatten: false })
  const waiting = new Map()
  devtools.on('Target.receivedMessageFromTarget', ({ message }) => {
    const { id, result, error } = JSON.parse(message)
    const { resolve, reject } = waiting.get(id) ?? {}
    if (error) reject?.(new Error(error.message))
    else resolve?.(result)
  })
  const send = (method, params = {}) =>
    new Promise((resolve, reject) => {
      const id = waiting.size + 1
      waiting.set(id, { resolve, reject })
      const message = JSON.stringify({ id, method, params })
      devtools.send('Target.sendMessageToTarget', { sessionId, message }).catch(reject)
    })
  const run = async expression => {
    const { result } = await send('Runtime.evaluate', { expression, returnByValue: true })
    return result.value
  }

  await send('Network.setCookies', { cookies })
  await send('Emulation.setDeviceMetricsOverride', { ...phone.viewport, deviceScaleFactor: 2, mobile: true })
  await send('Emulation.setTouchEmulationEnabled', { enabled: true })
  await send('Page.enable')
  await send('Page.addScriptToEvaluateOnNewDocument', {
    source: `for (const { name, value } of ${JSON.stringify(origins[0].localStorage)}) localStorage.setItem(name, value)
      ;(${watchStart})(${JSON.stringify(place)})`,
  })
  await send('Network.enable')
  await send('Network.emulateNetworkConditions', slowNetwork)
  await send('Emulation.setCPUThrottlingRate', { rate: 4 })
  let time
  for (let visit = 1; visit <= visits; visit++) {
    // By then, the phone has what it fetches for later starts.
    if (visit > 1) await new Promise(done => setTimeout(done, 15_000))
    await send('Page.navigate', { url: 'about:blank' })
    await send('Page.navigate', { url })
    do {
      await new Promise(done => setTimeout(done, 500))
      time = await run('window.completeAfter')
    } while (!time)
  }
  const seen = { time, bytes: await run(`(${codeSize})()`), html: html && (await run(`(${withoutCode})()`)) }
  await devtools.send('Target.disposeBrowserContext', { browserContextId })
  await devtools.detach()
  return seen
}

const middle = values => values.sort((a, b) => a - b)[values.length >> 1]
export const ms = values => `${Math.round(middle(values))} ms`

/**
 * @param {import('@playwright/test').Browser} browser
 * @param {string} url
 * @param {(name: string, measured: unknown, target: string) => void} row
 */
export async function benchStarts(browser, url, row) {
  const still = 'dist/still.html'
  for (const [name, place] of Object.entries(places)) {
    const address = `${url}/${place.at}`
    const { html, bytes } = await start(browser, address, place, { html: true })
    writeFileSync(still, html)
    writeFileSync(`${still}.br`, brotliCompressSync(html))
    const starts = []
    const stills = []
    for (let time = 0; time < 9; time++) {
      starts.push((await start(browser, address, place)).time)
      stills.push((await start(browser, `${url}/still.html`, place)).time)
    }
    for (const file of [still, `${still}.br`]) rmSync(file)
    const isHome = !place.at
    if (isHome)
      row('document, JavaScript and CSS until home is complete', `${(bytes / 1024).toFixed(1)} KB`, '< 80 KB')
    const ratio = `${(middle(starts) / middle(stills)).toFixed(2)} × the ${ms(stills)} of a page without code`
    row(`${name} is complete`, `${ms(starts)}, ${ratio}`, isHome ? '< 1.5 ×' : '< 2 ×')
  }
  const again = []
  for (let time = 0; time < 3; time++)
    again.push((await start(browser, url, places.home, { visits: 2 })).time)
  row('home at the second visit', ms(again), '< 520 ms')
}
