import type { Locator } from '@playwright/test'
import { expect, test, type Phone } from './app'

const press = async (keyboard: Locator, keys: string) => {
  for (const name of keys) await keyboard.getByRole('button', { name, exact: true }).tap()
}
const type = ({ top }: Phone, keys: string) => press(top, keys)
/** On the keyboard that comes over the keys of the cashier, which are called the same. */
const typePassword = ({ top }: Phone, keys: string) => press(top.getByRole('dialog'), keys)

test.describe('in the browser of WeChat', () => {
  test.use({ userAgent: 'MicroMessenger/8.0' })

  test('from the code on a counter to the red packet', async ({ phone }) => {
    // A printed code names the store before the "#", and a login of WeChat's has left its own there.
    await phone.page.goto('/?shopId=101&code=c1&state=s1#/pages/paymentZhongzhuan')
    await phone.page.waitForURL('/#/pages/paymentWechat?shopId=101')
    expect(await phone.page.evaluate(() => window.app.stack.length)).toBe(1)
    await phone.tap('路过的阿泽')
    await phone.sees('胡记胡辣汤')
    await type(phone, '38.5')
    // The login ends right now. What was typed waits for the same person.
    await phone.control('answerNext', { path: '/questionnaire/check', status: 401 })
    await phone.tap('付款')
    await phone.tap('微信登录')
    await phone.tap('路过的阿泽')
    await phone.tap('付款')
    await phone.tap('确认付款')
    await phone.isAt('pages/paymentweChatJieGuo')
    await phone.sees('注册会员 领取补贴')

    await phone.page.goto('/outside/wxpay?page=paymentweChatJieGuo1')
    await expect(phone.page.locator('iframe')).not.toHaveCSS('height', '0px')
    const receipt = phone.page.frameLocator('iframe')
    await receipt.getByLabel('拆开').tap()
    await expect(receipt.getByText('￥19.25')).toBeVisible()
    await expect(receipt.getByText('获得Dovena红包:')).toBeVisible()
    await receipt.getByText('注册会员 领取补贴').tap()
    await expect(phone.page).toHaveURL(/followgzh/)
    await phone.loseAnswer('/user/getActiveValue?*')
    await phone.top.getByLabel('领取活跃值').tap()
    await phone.sees('网络不给力')
    await phone.top.getByLabel('领取活跃值').tap()
    await phone.sees('本次付款已获得39活跃值')
  })
})

test.describe('in the browser of Alipay', () => {
  test.use({ userAgent: 'AlipayClient/10.5' })

  test('who names the account that earns comes back to the cashier', async ({ phone }) => {
    await phone.open('pages/paymentAlipay2?shopId=101')
    await phone.tap('路过的阿泽')
    await phone.fill('输入DovenaID', '800002')
    await phone.tap('验证ID')
    await phone.tap('立即绑定')
    await phone.tap('路过的阿泽')
    await phone.sees('胡记胡辣汤')
    await phone.seesNo('验证ID')
  })

  test('who came in by text message names the account that is to pay, wherever a payment begins', async ({
    phone,
  }) => {
    test.slow()
    const { page, top } = phone
    const question = /^在支付宝中付款需要关联您的支付宝账号/
    // An account that is somebody's already.
    await phone.open('pages/paymentAlipay?shopId=101')
    await phone.tap('山间小禾')
    await phone.sees('付款')

    await phone.control('askPayer')
    await phone.signIn('13800000001')
    for (const [path, begin] of Object.entries({
      'pages/paymentAlipay?shopId=101': async () => {
        await type(phone, '5')
        await phone.tap('付款')
      },
      'pages/rechargeshopping?shop_id=101': async () => {
        await top.getByRole('checkbox').tap()
        await top.getByRole('button', { name: '充值' }).tap()
      },
      'pages/user/money/recharge': async () => {
        await phone.fill('充值金额', '50')
        await phone.tap('支付宝')
        await phone.tap('充值')
      },
      'pages/user/order/order?state=1': async () => {
        await phone.tap('立即支付')
        await phone.tap('支付宝')
        await phone.tap('确认支付')
      },
    })) {
      await phone.open(path)
      await phone.rest()
      await begin()
      await phone.sees(question)
      await phone.tap('取消')
    }

    const name = async (account: string) => {
      await phone.tap('确认支付')
      await phone.tap('同意并关联')
      await phone.tap(account)
    }
    await name('山间小禾')
    await phone.tap('不换')
    await name('林小满')
    await phone.sees('已关联支付宝账号，请继续付款')
    await phone.tap('确认支付')
    await phone.tap('确认付款')
    await phone.sees('付款成功')

    // The orders of who was here stay theirs.
    await phone.signIn('13800000002')
    await phone.open('pages/user/money/recharge')
    await phone.fill('充值金额', '50')
    await phone.tap('支付宝')
    await phone.tap('充值')
    await phone.tap('同意并关联')
    await phone.tap('山间小禾')
    await phone.tap('换用那个账号')
    await expect.poll(() => page.evaluate(() => localStorage.getItem('userinfo'))).toContain('山间小禾')
    await phone.isAt('pages/user/money/recharge')
    await phone.seesNo('50')
  })
})

test('vouchers pay what stands on the screen, however late the rest of the page comes', async ({ phone }) => {
  const { page, top } = phone
  await phone.signIn('13800000001')
  await phone.open('pages/paymentAlipay2?shopId=101')
  await phone.tap('请输入金额')
  await type(phone, '20')
  await phone.tap('消费券抵扣：￥20')

  let arrive = () => {}
  const late = new Promise<void>(resolve => (arrive = resolve))
  // What is heard of the vouchers meanwhile doesn't make money pay instead.
  const json = { code: 1, msg: '', data: { redenvelope: '0.00' } }
  await page.route('**/merch_pay/redEnvelope/', route => late.then(() => route.fulfill({ json })))
  await page.route(/Gates/, async route => {
    await late
    await phone.sees('消费券余额不足抵扣')
    await route.continue()
  })
  await phone.reload()
  await type(phone, '5')
  await phone.sees('消费券抵扣：￥205')
  await top.getByRole('button', { name: '付款' }).tap()
  // Nobody can type any more.
  await phone.sees('支付中')
  arrive()
  await typePassword(phone, '123456')
  await phone.isAt('pages/paymentJieGuo')
  await phone.sees('-205.00')
})

interface Sale {
  price: string
  red_money: string
}

test('whatever gets lost on the way, each payment is made once', async ({ phone }) => {
  test.slow()
  const { userinfo } = await phone.signIn('13800000001').then(() => phone.control('signIn', {}))
  const pay = async (keys: string) => {
    await type(phone, keys)
    await phone.tap('付款')
  }

  // With vouchers, behind the pay password, at a store that was reached when all the rest had come.
  const shop = '**/merch/shopInfo/**'
  await phone.page.route(shop, route => phone.page.waitForTimeout(1000).then(() => route.abort()))
  await phone.open('pages/paymentWechat?shopId=101')
  await phone.sees('重试')
  await phone.page.unroute(shop)
  // It may come by itself, with the answer to something else.
  await phone.top
    .getByText('重试')
    .tap({ timeout: 2000 })
    .catch(() => {})
  await type(phone, '20')
  await phone.tap('消费券抵扣：￥20')
  await pay('')
  await typePassword(phone, '111111')
  await phone.sees('对不起，您的支付密码不正确，请重新输入')
  await phone.loseAnswer('/merch_pay/payment2')
  await typePassword(phone, '123456')
  await phone.sees('网络不给力，请重试，不会重复扣款')
  await pay('')
  await typePassword(phone, '123456')
  await phone.tap('查看上一笔')
  await phone.isAt('pages/paymentJieGuo')
  await phone.sees('-20.00')

  // Where vouchers pay for everything, money never does: they may have been spent elsewhere.
  const json = { code: 1, msg: '', data: { redenvelope: '900.00' } }
  await phone.page.route('**/merch_pay/redEnvelope/', route => route.fulfill({ json }), { times: 1 })
  await phone.open('pages/paymentAlipay?shopId=101')
  await type(phone, '600')
  await phone.tap('消费券抵扣：￥600')
  await pay('')
  await typePassword(phone, '123456')
  await phone.sees('消费券余额不足抵扣')
  await phone.sees('￥600')

  // With vouchers and money, of which the payment service has no answer.
  await phone.open('pages/paymentAlipay2?shopId=101')
  await phone.tap('请输入金额')
  await type(phone, '400')
  await phone.top.getByLabel('消费券抵扣').tap()
  await pay('')
  await typePassword(phone, '123456')
  await phone.loseAnswer('/sandbox/pay')
  await phone.tap('确认付款')
  await phone.isAt('pages/paymentJieGuo')

  // Our server hears of it late.
  await phone.control('delayNotices', { seconds: 600 })
  await phone.open('pages/paymentAlipay5?shopId=101')
  await pay('7')
  await phone.tap('确认付款')
  await phone.sees('支付确认中')
  await phone.control('passTime', { seconds: 601 })
  await phone.control('delayNotices', { seconds: 0 })
  await phone.top.getByLabel('拆开').tap()
  await phone.sees('可在线上免费商城使用')

  // Nobody pays less easily because there are no vouchers, and nothing to tell of them.
  const none = { ...json, data: null }
  await phone.page.route('**/merch_pay/redEnvelope/', route => route.fulfill({ json: none }), { times: 1 })
  for (const [name, amount] of Object.entries({
    Wechat5: '1',
    WechatAct: '2',
    AlipayAct: '3',
    Alipay: '4',
  })) {
    await phone.open(`pages/payment${name}?shopId=101`)
    await phone.sees('胡记胡辣汤')
    if (name.endsWith('Act')) await phone.tap('请输入金额')
    await pay(amount)
    await phone.tap('确认付款')
    await expect(phone.top).toHaveAttribute('data-route', /JieGuo/)
    if (name.endsWith('Act')) await phone.sees('返回首页')
  }

  const { sales } = await phone.control('takings', { shop: 101 })
  expect(sales.map(({ price }: Sale) => Number(price))).toEqual([20, 400, 7, 1, 2, 3, 4])
  const vouchers = sales.reduce((sum: number, { red_money }: Sale) => sum + Number(red_money), 0)
  const { userinfo: after } = await phone.control('signIn', {})
  expect(userinfo.green_point - after.green_point).toBeCloseTo(vouchers)
})
