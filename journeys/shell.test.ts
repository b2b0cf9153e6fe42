import { existsSync } from 'node:fs'
import { expect, test, type Phone } from './app'

const login = 'pages/user/auth/phone'
const routes = (phone: Phone) => phone.page.evaluate(() => window.app.stack.map(page => page.route))

test('starts at home, and the tabs switch', async ({ phone }) => {
  await phone.open('')
  await phone.isAt('pages/index')
  const tabs = { 数仓: 'indexs', 免费商城: 'freeshop', 数店: 'tuandian', 我的: 'user', 首页: 'index' }
  let at = 'pages/index'
  for (const [name, page] of Object.entries(tabs)) {
    if (existsSync(`src/pages/${page}.vue`)) at = `pages/${page}`
    await phone.tap(name)
    await phone.isAt(at)
    expect(await routes(phone)).toEqual([at])
  }
})

test('a login survives a reload', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open('pages/index')
  await phone.page.reload({ waitUntil: 'networkidle' })
  expect(await phone.page.evaluate(() => localStorage.getItem('token'))).toBeTruthy()
})

test.describe('with a page on top', () => {
  test.skip(!existsSync(`src/${login}.vue`), 'The login page is not built yet.')

  test('a reload keeps the page and the way back', async ({ phone }) => {
    await phone.open('pages/index')
    await phone.open(`${login}?from=home`)
    await phone.page.reload()
    await phone.isAt(login)
    expect(phone.page.url()).toContain(`#/${login}?from=home`)
    await phone.page.goBack()
    await phone.isAt('pages/index')
    expect(await routes(phone)).toEqual(['pages/index'])
  })

  test('a login that has ended leads to the login page, once', async ({ phone }) => {
    await phone.signIn('13800000001')
    await phone.control('answerNext', { path: '/corvex/common/init', status: 401 })
    await phone.control('answerNext', { path: '/corvex/common/adverts', status: 401 })
    await phone.open('pages/index')
    await phone.isAt(login)
    expect(await routes(phone)).toEqual(['pages/index', login])
    expect(await phone.page.evaluate(() => localStorage.getItem('token'))).toBeNull()
  })
})
