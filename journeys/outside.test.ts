import { expect, test, type Phone } from './app'

const web = (phone: Phone, address: string) =>
  phone.open(`pages/webView?name=官网&url=${encodeURIComponent(JSON.stringify(address))}`)

test('a page from outside opens in the app, and back leads out of it however far one went there', async ({
  phone,
  baseURL,
}) => {
  await phone.open('pages/index')
  await web(phone, `${baseURL}/outside/official`)
  const frame = phone.top.frameLocator('iframe')
  await phone.rest()
  await frame.getByText('下载 DovenaKTZ').tap()
  await expect(frame.getByText('下载最新版本')).toBeVisible()
  await phone.top.getByLabel('返回').tap()
  await phone.isAt('pages/index')
  await expect(phone.page).toHaveURL(/pages\/index$/)
})

test('without a network one can try again, and go in after five times', async ({ phone, baseURL }) => {
  await phone.open('pages/index')
  await phone.page.waitForLoadState('networkidle')
  await web(phone, `${baseURL}/outside/official`)
  await phone.page.context().setOffline(true)
  await web(phone, `${baseURL}/outside/official`)
  await phone.isAt('pages/page/no_network')
  for (let tries = 0; tries < 4; tries++) {
    await phone.tap('刷新页面')
    await phone.sees('正在检测网络，请稍等')
  }
  await phone.tap('刷新页面')
  await phone.tap('确定')
  await phone.isAt('pages/index')
})

test('a page that can not be reached gives way as well', async ({ phone, baseURL }) => {
  await phone.open('pages/index')
  await phone.page.route('**/outside/business', route => route.abort())
  await web(phone, `${baseURL}/outside/business`)
  await phone.isAt('pages/page/no_network')
  await phone.tap('刷新页面')
  await phone.isAt('pages/index')
})
