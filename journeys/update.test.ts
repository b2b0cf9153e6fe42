import { test } from './app'

test('a new build is fetched, installed and running after a restart', async ({ phone }) => {
  await phone.control('release')
  await phone.open('pages/index')
  await phone.sees('更新内容：')
  await phone.rest()
  // It wants an answer, and is no reason to leave the app.
  await phone.page.keyboard.press('Escape')
  await phone.tap('立刻升级')
  await phone.sees(/下载中，请稍等（.*\/6MB）/)
  await phone.sees('又升级了')
  await phone.tap('立即体验')
  // The new build clears away what has brought it.
  await phone.page.waitForFunction(() => !localStorage.getItem('corvex:update'))
  await phone.seesNo('又升级了')
  await phone.seesNo('更新内容：')
})

test('who ignores an update is not asked again, and hears then what else there is', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.control('release')
  await phone.control('payOut')
  await phone.open('pages/index')
  await phone.sees('更新内容：')
  await phone.rest()
  await phone.seesNo('打款金额')
  await phone.tap('忽略升级')
  await phone.sees('打款金额')
  await phone.page.reload({ waitUntil: 'networkidle' })
  await phone.seesNo('更新内容：')
})

test('a forced installer can not be left, and installs itself', async ({ phone }) => {
  await phone.control('release', { whole: true, enforce: true })
  await phone.open('pages/index')
  await phone.sees('发现新版本')
  await phone.page.evaluate(() => {
    const gone = new Promise<void>(resolve => addEventListener('popstate', () => resolve(), { once: true }))
    history.back()
    return gone
  })
  await phone.tap('立即下载更新')
  await phone.sees(/安装包下载中，请稍后\(.*\/6\.00M\)/)
  await phone.isAt('pages/index')
  await phone.page.waitForLoadState('networkidle')
  await phone.seesNo('发现新版本')
})
