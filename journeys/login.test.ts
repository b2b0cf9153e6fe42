import { expect, test, type Phone } from './app'

const mobile = '13800000001'
const stack = (phone: Phone) => phone.page.evaluate(() => window.app.stack.map(page => page.route))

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
  await phone.sees(/^\d\d秒后重新发送$/)

  await phone.top.getByRole('checkbox').tap()
  await phone.fill('请输入验证码', '000000')
  await phone.tap('登录')
  await phone.sees('验证码错误')
  await phone.fill('请输入验证码', `【Dovena】验证码 ${await phone.codeFor(mobile)}，5分钟内有效`)
  await phone.tap('登录')
  await phone.isAt('pages/index')
  await phone.sees('林小满')
  await phone.page.reload()
  await phone.sees('林小满')
})

test('a login leads back to where it was asked for', async ({ phone }) => {
  await phone.open('pages/index')
  await phone.open(`pages/user/auth/phone?url=${encodeURIComponent('/pages/index?from=login')}`)
  await phone.fill('请输入手机号', mobile)
  await phone.fill('请输入验证码', '888888')
  await phone.top.getByRole('checkbox').tap()
  await phone.tap('登录')
  await phone.isAt('pages/index')
  expect(await stack(phone)).toEqual(['pages/index'])
})
