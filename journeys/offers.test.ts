import { expect, test } from './app'

test('who has nothing on the gift card is offered one before refuelling', async ({ phone }) => {
  const { page, top } = phone
  await phone.open('pages/page/refuel?invite_code=800004')
  await phone.tap('去加油')
  await phone.logIn('13800000002')
  await phone.sees('送您一张加油礼金卡')
  await top.getByRole('dialog').getByLabel('关闭').tap()
  await phone.tap('去加油')
  await phone.loseAnswer('/index/receivePrice')
  await phone.tap('立即领取')
  await phone.sees('领取成功')
  await phone.sees('加油礼金卡(余额：￥10000.00)')
  const stations = page.context().waitForEvent('page')
  await phone.tap('去加油')
  await expect(await stations).toHaveURL(/refuel/)
  await (await stations).close()
  await phone.tap('明细')
  await phone.sees('10000.00')
})

test('rides open by links of the second server, and what was ordered elsewhere is found again', async ({
  phone,
}) => {
  const { page, top, control } = phone
  await phone.signIn('13800000002')
  await page.route('**/getLink', route => route.abort())
  await phone.open('pages/page/Travel')
  await phone.tap('我知道了')
  await phone.tap('花小猪打车')
  await phone.sees('网络不给力，请稍后再试')
  await page.unroute('**/getLink')
  for (const [offer, site] of [
    ['花小猪打车', /saver/],
    // Nobody has the app on this phone.
    ['打车领券', /taxi/],
  ] as const) {
    const opened = page.context().waitForEvent('page')
    await phone.tap(offer)
    await expect(await opened).toHaveURL(site)
    await (await opened).close()
  }

  await control('orderOutside', { user: 2, channel: 15, title: '快车：郑州东站', price: '18.40' })
  await control('orderOutside', { user: 1, channel: 15, title: '别人的快车', price: '9.00' })
  await phone.open('pages/user/huiyuan/order')
  await phone.seesNo(/费充值/)
  await phone.tap('出行优惠')
  await phone.sees('付款￥18.40')
  await phone.seesNo('别人的快车')
  await phone.tap('已退款')
  await phone.sees('没有退款的订单')
  await control('refundOutside', { channel: 15 })
  await control('refundOutside', { channel: 15 })
  await phone.tap('已退款')
  await phone.sees('快车：郑州东站')
  await top.getByRole('button', { name: '复制' }).tap()
  await phone.sees(/^复制成功 \d+$/)
})
