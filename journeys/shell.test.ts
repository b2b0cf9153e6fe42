import type { Route } from '@playwright/test'
import { expect, test, type Phone } from './app'

const login = 'pages/user/auth/phone'
const help = 'pages/article/details?id=14&title=服务协议'
const routes = (phone: Phone) => phone.page.evaluate(() => window.app.stack.map(page => page.route))

test('starts at home, and the tabs switch', async ({ phone }) => {
  await phone.open('?invite_code=800001')
  await phone.isAt('pages/index')
  await expect(phone.page).toHaveURL('/#/?invite_code=800001')
  const tabs = { 数仓: 'indexs', 免费商城: 'freeshop', 数店: 'tuandian', 我的: 'user', 首页: 'index' }
  for (const [name, page] of Object.entries(tabs)) {
    await phone.tap(name)
    await phone.isAt(`pages/${page}`)
    expect(await routes(phone)).toEqual([`pages/${page}`])
  }
})

test('what belongs to a tab leads there, also as the first page', async ({ phone }) => {
  await phone.open('pages/category')
  await phone.tap('数仓')
  await phone.isAt('pages/indexs')
  await phone.page.goto('about:blank')
  await phone.open('pages/cart')
  await phone.top.getByLabel('返回').tap()
  await phone.isAt('pages/indexs')
  await expect(phone.top.getByLabel('领红包')).toBeVisible()
})

test('a tab opens although it is tapped before the app knows its pages', async ({ phone }) => {
  test.skip(!process.env.BUILT, 'In development the list of pages is there from the start.')
  const { page } = phone
  const isWaiting = page.locator('.frame > .loading').waitFor()
  await page.route('**/assets/views-*.js', async route => {
    await isWaiting
    await route.continue()
  })
  await page.goto('/')
  await phone.top.getByRole('button', { name: '数店' }).tap()
  await phone.isAt('pages/tuandian')
  expect(await routes(phone)).toEqual(['pages/tuandian'])
})

test('a login survives a reload', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open('pages/index')
  await phone.page.reload({ waitUntil: 'networkidle' })
  expect(await phone.page.evaluate(() => localStorage.getItem('token'))).toBeTruthy()
})

for (const [phone, userAgent, isHeld] of [
  ['an iPhone in WeChat', 'Mozilla/5.0 (iPhone; CPU iPhone OS 18_0 like Mac OS X) MicroMessenger/8.0', true],
  ['an iPad', 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) Version/18.0 Safari/605.1.15', true],
  ['Android', 'Mozilla/5.0 (Linux; Android 15) Chrome/140.0 Mobile Safari/537.36', false],
] as const)
  test.describe(`on ${phone}`, () => {
    test.use({ userAgent })
    test(`a tapped field ${isHeld ? 'doesn’t enlarge the page' : 'leaves fingers free to enlarge it'}`, async ({
      phone,
    }) => {
      await phone.open('pages/index')
      const viewport = phone.page.locator('meta[name=viewport]')
      await expect(viewport).toHaveAttribute('content', isHeld ? /maximum-scale=1$/ : /viewport-fit=cover$/)
    })
  })

test('a reload keeps the page and the way back', async ({ phone }) => {
  await phone.open('pages/index')
  await phone.open(`${login}?from=home`)
  await phone.reload()
  await phone.isAt(login)
  expect(phone.page.url()).toContain(`#/${login}?from=home`)
  await phone.page.goBack()
  await phone.isAt('pages/index')
  expect(await routes(phone)).toEqual(['pages/index'])
})

test('who turns back while the app starts is where they wanted to be', async ({ phone }) => {
  const { page } = phone
  await phone.open('pages/index')
  await phone.open(login)
  await phone.rest()
  await page.route(/\/phone[^/]*$/, () => {})
  const asked = page.waitForRequest(/\/phone[^/]*$/)
  await page.reload({ waitUntil: 'commit' })
  await asked
  await page.evaluate(() => history.back())
  await phone.isAt('pages/index')
  expect(new URL(page.url()).hash).toBe('#/pages/index')
})

test('far from home, the back button still closes one page, and a tab leaves them all', async ({ phone }) => {
  await phone.open('pages/index')
  for (let count = 1; count <= 40; count++) await phone.open(`${help}&count=${count}`)
  const depth = async () => (await routes(phone)).length
  const entries = await phone.page.evaluate(() => history.length)
  expect(entries).toBeLessThan(40)
  for (const left of [40, 39, 38]) {
    await phone.page.goBack()
    await expect.poll(depth).toBe(left)
  }
  expect(phone.page.url()).toContain('count=37')
  await phone.open('pages/index')
  await expect.poll(() => phone.page.url()).toContain('#/pages/index')
  expect(await depth()).toBe(1)
})

test('an address that makes no sense leads home, and a link to nowhere says so', async ({ phone }) => {
  await phone.open('%E0%A4%A?x=%')
  await phone.isAt('pages/index')
  await phone.open('pages/nowhere')
  await phone.sees('页面不存在')
  await phone.isAt('pages/index')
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

test('after a release, an open app still opens pages that it has not loaded yet', async ({ phone }) => {
  const { page } = phone
  let starts = 0
  page.on('request', request => (starts += Number(request.isNavigationRequest())))
  await page.route(/\/details[^/]*$/, route =>
    starts > 1 ? route.continue() : route.fulfill({ status: 404 }),
  )
  await phone.open('pages/index')
  void phone.open(help).catch(() => {})
  await phone.sees('服务协议')
  expect(starts).toBe(2)
  await page.goBack()
  await phone.isAt('pages/index')
})

test('who follows a link while the network is gone gets there once it is back', async ({ phone }) => {
  const { page } = phone
  let isGone = true
  await page.route(/\/details[^/]*$|\/$/, route =>
    isGone && !route.request().isNavigationRequest() ? route.abort() : route.continue(),
  )
  await page.goto(`/#/${help}`)
  await phone.sees('网络不给力，请稍后再试')
  isGone = false
  await phone.sees('服务协议')
})

test('an app that lacks a part for good starts anew once, and does without it', async ({ phone }) => {
  const { page } = phone
  let starts = 0
  // One start may ask for the document twice, and takes one answer.
  page.on('response', response => (starts += Number(response.request().isNavigationRequest())))
  await page.route(/\/background[^/]*$/, route => route.fulfill({ status: 404 }))
  await page.goto('/')
  await expect.poll(() => starts).toBe(2)
  await phone.rest()
  await phone.tap('点击登录/注册')
  await phone.isAt(login)
  expect(starts).toBe(2)
})

test('a page that is still on its way gives way to what is asked for next', async ({ phone }) => {
  const { page } = phone
  await phone.open('pages/index')
  await phone.open(login)
  await phone.open(help)
  await page.goBack()
  await phone.isAt(login)
  await phone.reload()
  await phone.isAt(login)
  const busy = page.locator('.frame > .loading')
  const held: Route[] = []
  await page.route(/\/details[^/]*$/, route => void held.push(route))
  await page.evaluate(() => history.forward())
  await busy.waitFor()
  await page.evaluate(() => history.back())
  await busy.waitFor({ state: 'hidden' })
  expect(await routes(phone)).toEqual(['pages/index', login])

  await page.evaluate(() => window.app.back())
  await phone.isAt('pages/index')
  void phone.open(help).catch(() => {})
  await busy.waitFor()
  await phone.open('pages/index')
  await busy.waitFor({ state: 'hidden' })

  void phone.open(help).catch(() => {})
  await busy.waitFor()
  await phone.top.getByRole('button', { name: '首页' }).tap()
  await busy.waitFor({ state: 'hidden' })
  for (const route of held) await route.continue()
  await phone.rest()
  expect(await routes(phone)).toEqual(['pages/index'])
})

test('who goes forward by several pages finds those between on the way back', async ({ phone }) => {
  const { page } = phone
  await phone.open('pages/index')
  await phone.open(login)
  await phone.open(help)
  await phone.rest()
  await page.evaluate(() => history.go(-2))
  await phone.isAt('pages/index')
  await page.evaluate(() => history.go(2))
  await phone.sees('服务协议')
  expect(await routes(phone)).toEqual(['pages/index', login, 'pages/article/details'])
})

test('an app that got lost after its document comes as soon as it can', async ({ phone }) => {
  test.skip(!process.env.BUILT, 'The built document sees to it.')
  await phone.page.route('**/assets/index-*.js', route => route.abort(), { times: 1 })
  await phone.open('')
  await phone.sees('点击登录/注册')
})

test('what could not be reached at the start is there once it can be', async ({ phone }) => {
  await phone.control('failAll', { drop: true })
  await phone.open('pages/tuandian')
  await phone.sees('重试')
  await phone.open('pages/category')
  await phone.sees('重试')
  await phone.control('failAll', { on: false })
  await phone.page.evaluate(() => dispatchEvent(new Event('online')))
  await expect(phone.top.getByRole('tab').first()).toBeVisible()
  await phone.open('pages/tuandian')
  await phone.sees('最新入驻')
  await phone.seesNo('重试')

  const torn = phone.top.locator('img[data-lost]')
  await phone.page.route('**/*.svg*', route => route.abort())
  await phone.open('pages/product/list?search=耳机')
  await expect(torn).not.toHaveCount(0)
  await phone.page.unrouteAll()
  await phone.page.evaluate(() => dispatchEvent(new Event('online')))
  await expect(torn).toHaveCount(0)
})

test('a mask goes with its page', async ({ phone }) => {
  await phone.open('pages/index')
  await phone.open(login)
  await phone.control('answerNext', { path: '/corvex/user/mobilelogin', delay: 3000 })
  await phone.logIn('13800000001')
  await phone.sees('登录中')
  await phone.page.goBack()
  await phone.seesNo('登录中')
  await phone.isAt('pages/index')
})

test('the back button first closes what is open', async ({ phone }) => {
  await phone.open('pages/index')
  await phone.open('pages/product/goods?id=3630')
  await phone.top.getByLabel('分享', { exact: true }).tap()
  await phone.tap('微信好友')
  await phone.sees('发送给微信好友')
  await phone.page.goBack()
  await phone.seesNo('发送给微信好友')
  await phone.top.getByLabel('分享', { exact: true }).tap()
  await phone.sees('分享到')
  await phone.page.goBack()
  await phone.seesNo('分享到')
  await phone.isAt('pages/product/goods')
  await phone.page.goBack()
  await phone.isAt('pages/index')
})

test('whoever has a keyboard finds what opens, and then their place again', async ({ phone }) => {
  const { page, top } = phone
  const { keyboard } = page
  await phone.signIn('13800000001')
  await phone.open('pages/user/order/order')
  const cancel = top.getByRole('button', { name: '取消订单' }).first()
  await cancel.press('Enter')
  const question = page.getByRole('dialog', { name: '确定取消订单？' })
  await expect(question).toBeFocused()
  // Scanners of codes send it, too: it is no answer.
  await keyboard.press('Enter')
  await phone.rest()
  // Behind the last button comes the first one again, and nothing of the page below.
  for (const name of ['再想想', '确定取消']) {
    await keyboard.press('Tab')
    await expect(question.getByRole('button', { name })).toBeFocused()
  }
  for (let step = 0; step < 3; step++) await keyboard.press('Tab')
  await expect(question.getByRole('button', { name: '再想想' })).toBeFocused()
  await keyboard.press('Enter')
  await expect(cancel).toBeFocused()

  await phone.open('pages/product/goods?id=1')
  await top.getByLabel('分享', { exact: true }).press('Enter')
  await expect(top.getByRole('dialog', { name: '分享到' })).toBeFocused()
  await keyboard.press('Escape')
  await expect(top.getByLabel('分享', { exact: true })).toBeFocused()

  await phone.open('pages/user/address/addressManage')
  await top.getByRole('button', { name: '所在地' }).press('Enter')
  const [province, city] = ['河南省', '郑州市'].map(name => top.getByRole('menuitemradio', { name }))
  await province!.waitFor()
  await keyboard.press('Tab')
  await expect(province!).toHaveAttribute('tabindex', '0')
  await province!.press('Enter')
  await city!.waitFor()

  // Rows are reached and opened as links are, and what they have opened isn't missed.
  await phone.open('pages/user/help')
  const row = top.getByRole('listitem').getByRole('link').first()
  await row.waitFor()
  await top.getByRole('button').last().focus()
  await keyboard.press('Tab')
  await expect(row).toBeFocused()
  await keyboard.press('Enter')
  await phone.isAt('pages/article/details')
  await keyboard.press('Tab')
  // Older browsers have put the covered page to sleep by then.
  expect(await page.locator('.asleep :focus').count()).toBe(0)
})

test('two quick taps on the back button go back one page', async ({ phone }) => {
  await phone.open('pages/index')
  for (const count of [1, 2]) await phone.open(`${help}&count=${count}`)
  await phone.rest()
  const { x, y } = (await phone.top.getByLabel('返回').boundingBox())!
  for (let tap = 0; tap < 2; tap++) await phone.page.touchscreen.tap(x + 20, y + 20)
  await phone.rest()
  expect(await routes(phone)).toEqual(['pages/index', 'pages/article/details'])
})

test('who taps twice where something new appears can still read and choose', async ({ phone }) => {
  const { page, top } = phone
  await phone.signIn('13800000001')
  await page.clock.install()
  await phone.open('pages/product/goods?id=1')
  await phone.rest()
  const { x, y, width, height } = (await top.getByText('立即购买', { exact: true }).boundingBox())!
  const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  const standing = async (text: string) =>
    (await top.getByText(text, { exact: true }).elementHandle())!.waitForElementState('stable')

  // Whatever appears stays new, however slow the machine is.
  await page.clock.pauseAt(Date.now() + 1000)
  await tap()
  await page.clock.runFor(300)
  await standing('完成')
  await tap()
  await page.clock.resume()
  await phone.tap('礼盒版')
  const content = '.page { animation: none !important } .page * { animation-play-state: paused !important }'
  await page.addStyleTag({ content })
  await phone.tap('完成')
  await standing('提交订单')
  await phone.rest()
  await tap()
  await phone.rest()
  await phone.isAt('pages/user/order/addorder')
  await phone.sees('曜石黑-礼盒版')
})

test('whoever moves on by keyboard sees where they are, and nothing slides aside', async ({ phone }) => {
  for (const path of ['pages/product/goods?id=1', 'pages/tuandian']) {
    await phone.open(path)
    await phone.rest()
    // Some things go away while people read on.
    await phone.top.locator('.scroller').evaluate(scroller => scroller.scrollTo(0, 300))
    await phone.page.waitForTimeout(1000)
    const strays = await phone.top.evaluate(page =>
      [...page.querySelectorAll('button')]
        .filter(button => {
          button.focus()
          const { left, right } = button.getBoundingClientRect()
          const slid = [...document.querySelectorAll('*')].some(
            box => box.scrollLeft && getComputedStyle(box).overflowX === 'hidden',
          )
          return document.activeElement === button && (slid || right <= 0 || left >= innerWidth)
        })
        .map(({ textContent }) => textContent),
    )
    expect(strays).toEqual([])
  }
})

test.describe('on a phone held sideways', () => {
  test.use({ viewport: { width: 844, height: 390 } })

  test('what is typed stands above its keys, and the chosen day within its sheet', async ({ phone }) => {
    await phone.signIn('13800000001')
    await phone.open('pages/page/dovenaRed')
    await phone.top.getByRole('button', { name: /^变动时间/ }).tap()
    await expect(phone.top.locator('.van-picker__frame')).toBeInViewport({ ratio: 0.5 })

    await phone.page.goBack()
    await phone.open('pages/user/auth/validcode?mobile=13800000001')
    await phone.top.getByRole('button', { name: '1', exact: true }).tap()
    await phone.rest()
    // A tap would reach it: nothing lies over its middle.
    await phone.top.getByLabel('短信验证码').tap({ trial: true })
    await expect(phone.top.getByLabel('短信验证码')).toHaveValue('1')
  })
})

test('where the server refuses, the main pages tell its reason instead of a lost network', async ({
  phone,
}) => {
  await phone.control('answerNext', { path: '*', times: 500, code: 0, msg: '系统维护中' })
  for (const path of ['indexs', 'tuandian', 'shangwu/index', 'appshop/index', 'category']) {
    await phone.open(`pages/${path}`)
    await phone.sees('系统维护中')
    await phone.seesNo('网络不给力')
  }
})
