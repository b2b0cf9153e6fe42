import { expect, test, type Phone } from './app'

const mobile = '13800000001'

test('a code in a text message lets a person in', async ({ phone }) => {
  await phone.open('pages/user/auth/phone')
  await phone.tap('登录')
  await phone.sees('请先勾选隐私协议和服务政策')
  await phone.fill('请输入手机号', '12800000001')
  await phone.tap('获取验证码')
  await phone.sees('请正确填写手机号')
  await phone.fill('请输入手机号', '+86 138-0000-0001')
  await phone.tap('获取验证码')
  await phone.sees('验证码发送成功')
  // Who went to read the message finds the form as it was.
  await phone.open('pages/index')
  await phone.open('pages/user/auth/phone')
  await phone.sees(/^\d\d秒后重新发送$/)
  await expect(phone.top.getByPlaceholder('请输入手机号')).toHaveValue(mobile)

  await phone.top.getByRole('checkbox').tap()
  await phone.fill('请输入验证码', '000000')
  await phone.tap('登录')
  await phone.sees('验证码错误')
  const logIn = async () => {
    await phone.fill('请输入验证码', `【Dovena】验证码 ${await phone.codeFor(mobile)}，5分钟内有效`)
    await phone.tap('登录')
  }
  // The answer gets lost, and the code has been used.
  await phone.loseAnswer('/corvex/user/mobilelogin')
  await logIn()
  await phone.sees(/网络不给力/)
  await phone.tap('登录')
  await phone.sees('验证码已失效，请重新获取')
  await phone.tap('获取验证码')
  await phone.sees('验证码发送成功')
  await logIn()
  await phone.isAt('pages/index')
  await phone.sees('林小满')
  await phone.reload()
  await phone.sees('林小满')
})

/** Drags the knob of a human check to a place from 0 to 1. */
async function drag(phone: Phone, place: number) {
  const knob = phone.top.getByLabel('滑块')
  await expect(knob).toHaveAttribute('aria-disabled', 'false')
  await knob.hover()
  const { x, y, width } = (await knob.boundingBox())!
  const way = (await knob.locator('..').boundingBox())!.width - width
  const { mouse } = phone.page
  await mouse.down()
  for (let step = 1; step <= 8; step++) {
    await mouse.move(x + width / 2 + (way * place * step) / 8, y + 5)
    await phone.page.waitForTimeout(75)
  }
  await mouse.up()
}

test('a human check before the message is judged by the server', async ({ phone }) => {
  await phone.control('answerNext', { path: '/corvex/sms/send1', code: 4 })
  await phone.open('pages/user/auth/phone')
  await phone.fill('请输入手机号', mobile)
  await phone.tap('获取验证码')
  await phone.sees('拖动左边滑块完成上方拼图')
  await phone.rest()
  // The keyboards of phones lead on to fields that are covered, too.
  await phone.top.getByPlaceholder('请输入验证码').focus()
  await expect(phone.top.getByRole('dialog', { name: '人机验证' })).toBeFocused()
  const answer = (await phone.control('solveCaptcha')) / 190
  await drag(phone, answer > 0.5 ? 0.2 : 0.9)
  await phone.sees('验证失败')
  await drag(phone, answer)
  await phone.sees('√验证成功')
  await phone.sees('验证码发送成功')
  await phone.rest()
  await expect(phone.top.getByPlaceholder('请输入验证码')).toBeFocused()
  expect(await phone.codeFor(mobile)).toMatch(/^\d{6}$/)
})

/** Types on the digits at the foot of the page. */
async function type(phone: Phone, digits: string) {
  for (const digit of digits) await phone.tap(digit)
}

test('a new number registers, past a human check', async ({ phone }) => {
  await phone.open('pages/index')
  await phone.open('pages/user/auth/register')
  await phone.fill('请输入手机号', mobile)
  await phone.tap('获取验证码')
  await phone.sees('请先同意用户协议和隐私保护声明')
  await phone.top.getByRole('checkbox').tap()
  await phone.tap('获取验证码')
  await phone.sees('手机号已被注册')
  await phone.tap('取消')

  const fresh = '13900008888'
  await phone.fill('请输入手机号', fresh)
  await phone.control('answerNext', { path: '/corvex/sms/send', code: 4 })
  await phone.tap('获取验证码')
  await phone.sees('拖动滑块使图片角度为正')
  const answer = (await phone.control('solveCaptcha')) / 360
  await drag(phone, answer > 0.5 ? 0.2 : 0.8)
  await phone.sees('位置不对，请再试一次')
  await drag(phone, answer)
  await phone.sees('验证码发送成功')
  await type(phone, '000000')
  await phone.sees('验证码错误')
  await type(phone, await phone.codeFor(fresh))
  await expect.poll(() => phone.page.evaluate(() => localStorage.getItem('userinfo'))).toContain(fresh)
  await phone.isAt('pages/user')
})

test('a password for payments is set, past a human check', async ({ phone }) => {
  await phone.signIn(mobile)
  await phone.control('answerNext', { path: '/corvex/user/sendV2', code: 4 })
  await phone.open('pages/user/setting/passReset')
  await phone.tap('获取验证码')
  await phone.rest()
  await drag(phone, (await phone.control('solveCaptcha')) / 360)
  await phone.sees('验证码发送成功')
  await phone.fill('请输入验证码', await phone.codeFor(mobile))
  await phone.fill('请输入新的消费券安全密码', '246810')
  await phone.tap('确认')
  await phone.sees('设置成功')
})

test('a forgotten password is replaced', async ({ phone }) => {
  const name = `pages/user/auth/name?url=${encodeURIComponent('/pages/index?from=shop')}`
  const logIn = async (password: string) => {
    await phone.fill('请输入用户名', mobile)
    await phone.fill('请输入登录密码', password)
    await phone.tap('登 录')
  }
  await phone.open('pages/index')
  await phone.open(name)
  await logIn('forgotten')
  await phone.sees('账号或密码不正确')
  await phone.tap('忘记密码')
  await phone.fill('要找回的手机号', mobile)
  await phone.tap('下一步')
  await phone.sees('验证码发送成功')
  await phone.top.getByLabel('短信验证码').fill(await phone.codeFor(mobile))
  await phone.fill('请填写您的新密码', '12345')
  await phone.tap('修改密码')
  await phone.sees('密码应为6-12个字符')
  await phone.fill('请填写您的新密码', 'new-secret')
  await phone.tap('修改密码')
  await phone.sees('重置密码成功')

  await phone.open(name)
  await logIn('new-secret')
  await phone.isAt('pages/index')
  await phone.sees('林小满')
})

test('an account of another service opens the app, after a profile', async ({ phone }) => {
  const shop = 'pages/article/details?id=14&title=from'
  const choose = async (text: string) => {
    await phone.top.getByLabel('微信登录').tap()
    await phone.tap(text)
  }
  await phone.open(shop)
  await phone.open('pages/user/auth/auth')
  await choose('登录失败')
  await phone.sees('微信登录失败，请换一种方式登录')
  await choose('山间小禾')
  await phone.sees('继续完善资料')
  await phone.fill('请输入用户名', '')
  await phone.tap('完成注册')
  await phone.sees('请填写用户名')
  await phone.fill('请输入用户名', '小禾')
  await phone.tap('完成注册')
  await phone.isAt('pages/article/details')
  await expect(phone.page).toHaveURL(url => url.href.endsWith(shop))
  expect(await phone.page.evaluate(() => localStorage.getItem('userinfo'))).toContain('小禾')
})

test('who comes in with WeChat is asked to follow the maker’s account first', async ({ phone }) => {
  await phone.open('pages/user/auth/phone')
  await phone.top.getByRole('checkbox').tap()
  await phone.tap('微信快捷登录')
  await phone.tap('微信登录')
  await phone.tap('路过的阿泽')
  await phone.isAt('pages/gift/gzh1')
})

test('a login that has ended makes no second account of the one at WeChat', async ({ phone }) => {
  const tie = async () => {
    await phone.tap('去授权')
    await phone.tap('山间小禾')
  }
  await phone.signIn('13800000002')
  await phone.open('pages/user/setting/security')
  await phone.rest()
  await phone.page.evaluate(() => {
    const user = JSON.parse(localStorage.getItem('corvex:user')!) as object
    localStorage.setItem('corvex:user', JSON.stringify({ ...user, token: 'ended' }))
  })
  await tie()
  await phone.isAt('pages/user/auth/phone')
  await phone.logIn('13800000002')
  await phone.isAt('pages/user/setting/security')
  await tie()
  await phone.isAt('pages/user')
})

test('a login leads back to where it was asked for', async ({ phone }) => {
  const shop = 'pages/article/details?id=15&title=from'
  await phone.open('pages/index')
  await phone.open(shop)
  // Its first question would get the refusal where the server is slow.
  await phone.rest()
  await phone.control('answerNext', { path: '/corvex/article/details', status: 401 })
  await phone.reload()
  await phone.isAt('pages/user/auth/phone')
  await phone.logIn(mobile)
  await phone.isAt('pages/article/details')
  await expect(phone.page).toHaveURL(url => url.href.endsWith(shop))
  expect(await phone.page.evaluate(() => window.app.stack.length)).toBe(2)

  // So it does for whom another tab has let in.
  await phone.open(`pages/user/auth/phone?url=${encodeURIComponent('/pages/cart')}`)
  await phone.isAt('pages/cart')
})

test('who comes in by another tab finds no page that holds what is somebody else’s', async ({ phone }) => {
  const { page } = phone
  await phone.signIn(mobile)
  await phone.open('pages/user')
  await phone.open('pages/user/address/address')
  await phone.top.getByLabel('编辑地址').first().tap()
  await phone.isAt('pages/user/address/addressManage')
  await phone.reload()
  await phone.isAt('pages/user/address/addressManage')
  await phone.signIn('13800000002')
  await phone.isAt('pages/user/address/address')
  await phone.rest()
  await page.goForward()
  await phone.rest()
  await phone.isAt('pages/user/address/address')
  await page.goBack()
  await phone.isAt('pages/user')
})

test('the next person finds nothing of the one whose login has ended', async ({ phone }) => {
  const { page, top } = phone
  const kept = () => page.evaluate(() => Object.keys(localStorage).filter(key => key.startsWith('crvxchat')))
  await phone.signIn(mobile)
  await phone.open('pages/user')
  await phone.open('pages/notice/chat?shop_id=4&status=1')
  await phone.sees('周六十一点半，店门口见')
  await page.goBack()
  expect(await kept()).toHaveLength(1)

  await phone.open('pages/user/address/address')
  await top.getByLabel('编辑地址').first().tap()
  await phone.isAt('pages/user/address/addressManage')
  await phone.control('answerNext', { path: '/corvex/address/address', status: 401 })
  await phone.tap('保存')
  await phone.isAt('pages/user/auth/phone')
  await phone.logIn('13800000002')
  await phone.isAt('pages/index')
  expect(await kept()).toEqual([])

  // Who would rather not log in again leaves the page that asked for it, too, and those that would be the next to ask.
  await phone.open('pages/user/order/order')
  await phone.control('answerNext', { path: '/corvex/address/getaddress', status: 401 })
  await phone.open('pages/user/address/address')
  await phone.isAt('pages/user/auth/phone')
  await page.goBack()
  await phone.isAt('pages/index')
  await phone.rest()
  await phone.isAt('pages/index')

  // What guests can see is still there.
  await phone.control('answerNext', { path: '/shop/views', status: 401 })
  await phone.open('pages/tuandian/detail?shop_id=4')
  await phone.isAt('pages/user/auth/phone')
  await page.goBack()
  await phone.isAt('pages/tuandian/detail')
  await phone.sees('导航')
})
