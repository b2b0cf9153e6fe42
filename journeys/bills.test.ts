import { expect, test } from './app'

test('a gift card pays a part of a phone bill, and what fails comes back', async ({ phone }) => {
  const { top, page, control } = phone
  const pay = async () => {
    // The notice has to be read for ten seconds.
    await phone.sees('充值须知')
    await page.clock.fastForward(11_000)
    await phone.tap('我知道了')
    await phone.tap('微信')
    await phone.tap('确认付款')
    await phone.sees('支付成功')
  }
  await page.clock.install()
  await phone.open('pages/phoneBill/phoneBill')
  // Its own field asks for a number, too.
  await phone.isAt('pages/user/auth/phone')
  await phone.logIn('13800000001')
  await phone.sees('礼金卡(余额：￥30.00)')
  await phone.tap('确认充值')
  await phone.sees('请输入手机号码')
  await phone.fill('请输入手机号码', '13900001111')
  await phone.tap('￥100')
  await phone.sees('￥97.00')
  // WeChat may ask on a page of its own whose account pays.
  await phone.reload()
  await phone.sees('￥97.00')
  await phone.tap('确认充值')
  await pay()
  await phone.sees('礼金卡(余额：￥27.00)')

  // Without the card, and this one fails.
  await top.getByLabel('使用礼金卡').tap()
  await phone.sees('￥100.00')
  await phone.reload()
  await phone.sees('￥100.00')
  await phone.fill('请输入手机号码', '13900002222')
  await phone.tap('确认充值')
  await control('settleBill', { share: 1 })
  // The server hears of it later than the phone, and nobody pays for it again without knowing.
  await control('delayNotices', { seconds: 600 })
  await pay()
  await phone.fill('请输入手机号码', '13900002222')
  await phone.tap('确认充值')
  await phone.sees('上一笔还没到账')
  await phone.tap('取消')
  await phone.tap('充值记录')
  await phone.sees('支付确认中')
  await control('passTime', { seconds: 700 })
  await phone.sees('充值中')
  await phone.seesNo('支付确认中')
  await control('settleBill', { share: 0 })
  await phone.tap('全部订单')
  await phone.sees('充值失败(已自动退款)')
  await phone.tap('充值成功')
  await phone.sees('13900001111')
  await phone.sees('+￥3.00')
  await phone.seesNo('13900002222')
  await top.getByLabel('返回').tap()
  await phone.tap('礼金卡明细')
  await phone.sees('话费充值100元')
  await expect(top.getByText('-3.00')).toHaveCount(1)

  // Nobody pays another amount without being told.
  await page.route('**/moneyList', async route => {
    const response = await route.fetch()
    const { data, ...json } = await response.json()
    delete data.list[100]
    await route.fulfill({ response, json: { ...json, data } })
  })
  await top.getByLabel('返回').tap()
  await phone.sees('所选金额已下架，已为您选择￥50')
  await phone.sees('￥50.00')
})

test('a bill whose amounts got lost names no price, and can’t be paid', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.page.route(/moneyList|getGoods/, route => route.abort())
  for (const path of ['phoneBill/phoneBill', 'eleChargeBill/eleChargeBill']) {
    await phone.open(`pages/${path}`)
    const button = phone.top.getByRole('button', { name: '确认充值' })
    await expect(button).toBeDisabled()
    await expect(button).toContainText('￥--')
  }
})
