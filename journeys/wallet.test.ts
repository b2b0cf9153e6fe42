import { expect, test } from './app'

test('money comes into the wallet once, leaves it at once, and comes back when a withdrawal is refused', async ({
  phone,
}) => {
  await phone.signIn('13800000001')
  await phone.open('pages/user/money/money')
  await phone.rest()
  const balance = Number(await phone.top.locator('header span').last().textContent())
  const shows = (change: number) => phone.sees((balance + change).toFixed(2))

  await phone.tap('充值')
  await phone.isAt('pages/user/money/recharge')
  await phone.fill('充值金额', '50')
  await phone.tap('支付宝')
  await phone.tap('充值')
  await phone.tap('取消付款')
  await phone.sees('支付失败')
  await phone.tap('确定')
  // The server hears of it later than the phone.
  await phone.control('delayNotices', { seconds: 3600 })
  await phone.tap('充值')
  await phone.tap('确认付款')
  await phone.isAt('pages/page/success')
  await phone.tap('查看钱包')
  await shows(50)
  await phone.open('pages/users')
  await phone.rest()
  await shows(50)
  await phone.control('passTime', { seconds: 7200 })
  await phone.open('pages/user/money/money')

  await phone.tap('提现')
  await phone.isAt('pages/user/money/withdraw')
  await phone.tap('全部')
  await shows(50)
  // The answer gets lost, and the money is on its way.
  await phone.loseAnswer('/pay/withdraw')
  await phone.tap('提现')
  await phone.isAt('pages/page/success')
  await phone.control('approveWithdrawal')
  await phone.tap('查看提现列表')
  await phone.sees('申请中')
  await phone.open('pages/user/money/money')
  await phone.sees('0.00')
  await phone.control('rejectWithdrawal', { reason: '收款账号信息有误' })

  await phone.open(`pages/user/shouyi/yue?money=${balance + 50}`)
  await phone.sees('余额提现退回')
  await phone.page.goBack()
  await shows(50)
})

test('who chooses another account after an answer got lost hears where the money went, and withdraws more only if they want', async ({
  phone,
}) => {
  const { page, top } = phone
  await phone.signIn('13800000001')
  await phone.open('pages/user/money/withdraw')
  let isOffline = false
  await page.route('**/getMyWithdrawList', route => (isOffline ? route.abort() : route.continue()))
  await page.route(
    '**/pay/withdraw',
    async route => {
      await route.fetch()
      isOffline = true
      await route.abort()
    },
    { times: 1 },
  )
  const withdraw = async () => {
    await phone.fill('提现金额', '10')
    await top.getByRole('button', { name: '提现' }).tap()
  }
  await withdraw()
  await phone.sees('网络不给力，请重试，不会重复提交')
  isOffline = false

  await phone.tap('微信')
  await phone.tap('支付宝')
  await page.getByPlaceholder('请填写支付宝账号').fill('gu@example.com')
  await page.getByPlaceholder('请填写支付宝已认证姓名').fill('顾林')
  await page.getByPlaceholder('请填写支付宝绑定手机号').fill('13800000001')
  await phone.tap('确认')
  await phone.sees('设置成功')
  await page.goBack()
  await phone.sees('gu@example.com')
  await withdraw()
  await phone.sees(/已申请￥10提现到微信，这次没有重复提交/)
  await phone.tap('再提现一笔')
  await phone.tap('查看提现列表')
  await phone.sees('余额提现到支付宝')
  await expect(top.getByText('-10.00')).toHaveCount(2)
})

test('a merchant who closes the page while a gift is on its way gives it once', async ({ phone }) => {
  const { page, top } = phone
  await phone.signIn('13800000003')
  await phone.open('pages/user')
  let send = () => {}
  const sent = new Promise<void>(resolve => (send = resolve))
  const gifts: string[] = []
  await page.route('**/digital_store/sendCoupon', async route => {
    gifts.push(route.request().postData()!)
    await sent
    await route.continue()
  })
  async function give() {
    await phone.open('pages/user/redpacktransfer/redpacktransfer')
    await top.getByText('立即转赠').first().tap()
    await phone.fill('请填写转赠用户ID', '800004')
    await phone.fill('请填写转赠额度', '7')
    await top.getByRole('button', { name: '确认' }).tap()
    await top.getByRole('button', { name: '确认无误，立即转赠' }).tap()
  }
  await give()
  await expect.poll(() => gifts).toHaveLength(1)
  await page.evaluate(() => window.app.back())
  await phone.isAt('pages/user')
  await give()
  await phone.rest()
  send()
  await phone.sees('转赠成功')
  await phone.rest()
  await expect(top.getByText('￥7.00')).toHaveCount(1)
  expect(gifts).toHaveLength(1)
})

test('when the connection breaks, the browser asks once more, and a gift is still given once', async ({
  phone,
}) => {
  const { top } = phone
  await phone.signIn('13800000003')
  await phone.open('pages/user/redpacktransfer/redpacktransfer')
  await top.getByText('立即转赠').first().tap()
  await phone.fill('请填写转赠用户ID', '800004')
  await phone.fill('请填写转赠额度', '7')
  await top.getByRole('button', { name: '确认' }).tap()
  await phone.control('answerNext', { path: '/digital_store/sendCoupon', breaks: true })
  await top.getByRole('button', { name: '确认无误，立即转赠' }).tap()
  await phone.sees('转赠成功')
  await phone.rest()
  await expect(top.getByText('￥7.00')).toHaveCount(1)
})

test.describe('in the browser of Alipay', () => {
  test.use({ userAgent: 'AlipayClient/10.5' })

  test('whoever comes in to buy value from a shop pays once, and finds what came on top', async ({
    phone,
  }) => {
    await phone.open('pages/rechargeshopping?shop_id=4')
    await phone.tap('林小满')
    const button = phone.top.getByRole('button', { name: /^充值/ })
    await button.tap()
    await phone.sees('请先同意使用规则')
    await phone.top.getByRole('checkbox').tap()
    const orders: string[] = []
    phone.page.on('request', request => {
      if (request.url().endsWith('/shop_recharge/recharge')) orders.push(request.url())
    })
    await phone.control('delayNotices', { seconds: 600 })
    await button.dblclick()
    await phone.loseAnswer('/sandbox/pay')
    await phone.tap('确认付款')
    await phone.sees('支付结果确认中，请勿重复支付')
    await phone.control('passTime', { seconds: 601 })
    await phone.reload()
    await phone.isAt('pages/shopRechargeResultAli')
    await phone.sees('￥100.00')
    expect(orders).toHaveLength(1)
    await phone.open('pages/user/redpacktransfer/couponlogs')
    await phone.sees('￥15')
  })
})

test('what somebody owned is nowhere to be seen once they have left on another phone', async ({
  phone,
  other,
}) => {
  const mobile = '13700008801'
  const coupons = 'pages/user/redpacktransfer/couponlogs'
  await phone.signIn(mobile)
  await phone.open(coupons)
  await phone.sees('￥60.00')
  // An app that is open meanwhile would hear of it, and be at the login by the time.
  await phone.page.goto('about:blank')
  await other.signIn(mobile)
  await other.open('pages/user/setting/security')
  await other.tap('账户注销')
  await other.tap('确认注销')
  await other.isAt('pages/user/auth/phone')
  // It stands there for a second before the login opens, which `sees` may miss.
  await Promise.all([phone.top.getByText('去登录').first().waitFor(), phone.open(coupons)])
  await phone.seesNo('￥60.00')
})
