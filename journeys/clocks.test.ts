import { expect, test } from './app'

const day = 86_400_000
/** How far phones are off. */
const wrong = { fast: 2 * day, slow: -2 * day }

for (const [name, error] of Object.entries(wrong))
  test(`whoever comes with a ${name} clock keeps the friend who has brought them, and finds what is on`, async ({
    phone,
  }) => {
    await phone.page.clock.install({ time: Date.now() + error })
    await phone.open('pages/page/index?id=2&invite_code=800004')
    await expect(phone.top.getByText('限时秒杀').locator('..').getByRole('timer')).toHaveText(/^2\d:\d\d$/)
    await phone.open('pages/user/auth/phone')
    await phone.logIn('13911112222')
    await phone.sees('登录成功')
    const inviter = () => phone.page.evaluate(() => JSON.parse(localStorage.getItem('userinfo')!).superior_id)
    await expect.poll(inviter).toBe(4)
  })

test('nobody loses an order, or waits for days, because a phone is put right', async ({ phone }) => {
  const { clock } = phone.page
  await clock.install({ time: Date.now() + wrong.fast })
  await phone.open('pages/user/auth/phone')
  await phone.fill('请输入手机号', '13800000001')
  await phone.tap('获取验证码')
  await phone.sees('验证码发送成功')
  await clock.setSystemTime(Date.now())
  await phone.sees(/^[78]\d秒后重新发送$/)
  await phone.open('pages/index')
  await phone.open('pages/user/auth/phone')
  await phone.sees(/^\s*(获取验证码|[5-8]\d秒后重新发送)\s*$/)

  await clock.setSystemTime(Date.now() + wrong.slow)
  // This comes by itself: after the clock is right, it would tell the time before the orders need it.
  const chats = phone.page.waitForResponse('**/chat/lists')
  await phone.signIn('13800000001')
  await phone.open('pages/user/order/order?state=1')
  await phone.sees('后自动关闭')
  await chats
  await clock.setSystemTime(Date.now())
  // Any answer may be the first to tell.
  const ahead = () => phone.page.evaluate(() => Math.abs(Number(localStorage.getItem('corvex:ahead'))))
  await expect.poll(ahead).toBeLessThan(60_000)
  await phone.rest()
  await phone.sees('后自动关闭')
  await phone.sees('立即支付')
})

test.describe('abroad', () => {
  test.use({ timezoneId: 'America/Los_Angeles' })

  test('the day that was signed is the one in China', async ({ phone }) => {
    await phone.signIn('13800000001')
    await phone.open('pages/user/signin/signin')
    await phone.tap('签到')
    await phone.tap('我知道了')
    const today = new Date(Date.now() + 8 * 3_600_000).toISOString().slice(0, 10)
    await expect(phone.top.getByLabel(today)).toContainText('已签')
  })
})

test('midnight passes, and nothing that is open stays in yesterday', async ({ phone }) => {
  const { page, top } = phone
  const pass = async (seconds: number) => {
    await phone.control('passTime', { seconds })
    await page.clock.fastForward(seconds * 1000)
  }
  const sinceMidnight = Math.floor(Date.now() / 1000 + 8 * 3600) % 86_400
  await phone.control('passTime', { seconds: 86_400 - 300 - sinceMidnight })
  await page.clock.install()
  await phone.signIn('13800000001')

  await phone.open('pages/notice/chat?shop_id=4&status=1')
  await top.getByLabel('消息').fill('明早见')
  await top.getByLabel('发送').tap()
  await phone.sees(/^23:5\d$/)
  await phone.open('pages/user/shouyi/shouyi')
  const earned = top.getByText('今日收益', { exact: true }).locator('..')
  await expect(earned).toContainText('¥')
  await phone.open('pages/page/todaycopartnerDetail')
  await phone.rest()
  await phone.open('pages/user/signin/signin')
  await phone.tap('签到')
  await phone.tap('我知道了')
  await phone.sees('已签到')

  await pass(300)
  await phone.seesNo('已签到')
  const renewed = page.waitForResponse('**/corvex/signin/getSignin')
  await pass(60)
  await renewed
  await phone.tap('签到')
  await phone.sees(/积分已发到您的账户中/)
  await phone.tap('我知道了')

  await page.goBack()
  await phone.sees('今天还没有合伙人订单')
  await page.goBack()
  await expect(earned).toContainText('¥0.00')
  await page.goBack()
  await phone.sees(/^昨天 23:5\d$/)
})
