// How smoothly a red packet opens.
import { watchFrames } from './bench-chat.js'
import { enterWorld, phone, watchRest } from './phone.js'

/**
 * @param {import('@playwright/test').Browser} browser
 * @param {string} url
 * @param {(name: string, measured: unknown, target: string) => void} row
 */
export async function benchPacket(browser, url, row) {
  const context = await browser.newContext(phone)
  const { signIn } = await enterWorld(context, url)
  await signIn('13800000001')
  const page = await context.newPage()
  const rest = watchRest(page)
  await page.goto(`${url}/#/pages/openRed/index1?id=fu2026`)
  await rest()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const frames = await watchFrames(page, async () => {
    await page.getByText('開').click()
    await page.waitForTimeout(2500)
  })
  row('a frame while a red packet opens (19 of 20)', frames, '< 34 ms')
  await context.close()
}
