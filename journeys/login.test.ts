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

/** Drags the knob of a human check to a place from 0 to 1. */
async function drag(phone: Phone, place: number, time = 500) {
  const knob = phone.top.getByLabel('滑块')
  await phone.seesNo('验证失败')
  await expect(knob).not.toHaveClass(/shake/)
  await phone.top.locator('[data-modal] img').waitFor()
  const box = (await knob.boundingBox())!
  const way = (await knob.locator('..').boundingBox())!.width - box.width
  const { mouse } = phone.page
  await mouse.move(box.x + 20, box.y + 20)
  await mouse.down()
  for (const part of [0.3, 0.7, 1]) {
    await mouse.move(box.x + 20 + way * place * part, box.y + 25)
    await phone.page.waitForTimeout(time / 3)
  }
  await mouse.up()
}

test('a human check before the message is judged by the server', async ({ phone }) => {
  await phone.control('answerNext', { path: '/corvex/sms/send1', code: 4 })
  await phone.open('pages/user/auth/phone')
  await phone.fill('请输入手机号', mobile)
  await phone.tap('获取验证码')
  await phone.sees('拖动左边滑块完成上方拼图')
  const answer = (await phone.control('solveCaptcha')) / 190
  await drag(phone, answer > 0.5 ? 0.2 : 0.9)
  await phone.sees('验证失败')
  await drag(phone, answer, 0)
  await phone.sees('验证失败')
  await drag(phone, answer)
  await phone.sees('验证码发送成功')
  expect(await phone.codeFor(mobile)).toMatch(/^\d{6}$/)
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
