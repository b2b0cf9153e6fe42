import { expect, test } from './app'

test('a red packet from a link is opened once, is found again, and becomes vouchers day by day', async ({
  phone,
}) => {
  await phone.open('pages/openRed/index?id=fu2026')
  await phone.tap('開')
  await phone.logIn('13800000001')
  await phone.isAt('pages/openRed/index')
  await phone.loseAnswer('/dovena/getDovena')
  await phone.tap('開')
  await phone.sees('网络不给力，请稍后再试')
  // It leads on soon: to look now and then could miss the amount.
  await Promise.all([phone.top.getByText('￥8.88').waitFor(), phone.tap('開')])
  await phone.isAt('pages/openRed/material')
  await phone.tap('Dovena红包')
  await phone.sees('好友分享红包')
  await phone.control('passTime', { days: 1 })
  await phone.tap('好友分享红包')
  await phone.sees('Dovena红包+8.88')
  await phone.sees('+0.60')

  await phone.signIn('13800000004')
  await phone.rest()
  await phone.open('pages/openRed/index1?id=fu2026')
  await phone.tap('開')
  await phone.sees('手慢了，红包已被领走')
  await phone.isAt('pages/openRed/material')
})

test('a red packet opens for who taps on it before the app is there', async ({ phone }) => {
  test.skip(!process.env.BUILT, 'The built document shows it.')
  await phone.signIn('13800000001')
  let bring = () => {}
  const tapped = new Promise<void>(resolve => (bring = resolve))
  await phone.page.route('**/assets/index-*.js', async route => {
    await tapped
    await route.continue()
  })
  await phone.page.goto('/#/pages/openRed/index1?id=fu2026', { waitUntil: 'commit' })
  await phone.page.getByText('開').dispatchEvent('click')
  bring()
  await phone.isAt('pages/openRed/material')
})

test('whoever comes every day claims a packet and signs in, each once', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open('pages/user/getredpacket/getredpacket')
  const amount = phone.top.getByRole('dialog').getByText(/^\d+\.\d\d$/)
  await phone.tap('消费红包')
  const first = await amount.textContent()
  await phone.sees('已存入微信零钱')
  await phone.page.getByLabel('关闭').tap()
  await phone.tap('消费红包')
  await expect(amount).toHaveText(first!)
  await phone.page.getByLabel('关闭').tap()
  await phone.tap('商户红包')
  await phone.sees('商家入驻后，每天都能领取商户红包')

  await phone.open('pages/user/signin/signin')
  await phone.tap('签到')
  await phone.sees('赠送的25积分已发到您的账户中')
  await phone.tap('我知道了')
  await phone.sees('积分：925')
  await phone.control('passTime', { days: 2 })
  await phone.reload()
  await phone.sees('今天签到可获得')
  const [missed, today] = [1, 2].map(days =>
    new Date(Date.now() + days * 86_400_000 + 8 * 3_600_000).toISOString().slice(0, 10),
  ) as [string, string]
  if (today.endsWith('-01')) await phone.top.getByLabel('上个月').tap()
  await phone.top.getByLabel(missed).tap()
  await phone.tap('确定')
  await phone.sees(`补签${missed}日成功，本次扣除30积分`)
  await phone.tap('我知道了')
  await phone.control('answerNext', { path: '/corvex/signin/dosign', code: 0, msg: '签到活动维护中' })
  await phone.tap('签到')
  await phone.sees('签到活动维护中')
  await phone.seesNo('我知道了')
})
