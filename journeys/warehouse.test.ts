import { expect, test } from './app'

test('an owner finds the store as a warehouse, and hears once of what it pays out', async ({ phone }) => {
  const { page, top, control } = phone
  await phone.signIn('13800000003')
  await phone.open('pages/indexs')
  await phone.sees('山野茶铺·郑东店的线上数仓')
  const picture = top.locator('img[src*="teapot/3"]').first()
  const place = async () => (await picture.boundingBox())!.x
  const before = await place()
  await expect.poll(place).toBeLessThan(before)
  await phone.tap('郑州市金水区商务内环路16号')
  await phone.sees('百度地图')
  await phone.tap('取消')

  await control('shareTakings', { user: 3, money: '36.5', pay_type: 2 })
  await phone.sees('Dovena数仓向你发起一笔成功打款')
  await phone.sees('36.50')
  await phone.sees('顾掌柜')
  await phone.tap('红包已到账支付宝零钱')
  await phone.seesNo('打款金额')

  // Nobody asks while the tab is hidden, and nothing gets lost.
  await phone.tap('数店')
  await control('shareTakings', { user: 3, money: '8', pay_type: 3 })
  await page.waitForTimeout(1200)
  await phone.tap('数仓')
  await phone.tap('红包已到账KTZ消费券')
  await page.waitForTimeout(1200)
  await phone.seesNo('打款金额')
  await expect(top.getByRole('dialog')).toHaveCount(0)
})

test('who has no store finds malls and offers, and an invitation to bring friends', async ({ phone }) => {
  const { page, top } = phone
  await phone.open('pages/indexs')
  const offer = top.getByRole('button', { name: '唯品会' })
  await offer.tap()
  await phone.logIn('13800000002')
  await phone.isAt('pages/indexs')
  await phone.sees('立即分享好友')
  await top.getByRole('dialog').getByLabel('关闭').tap()
  await phone.seesNo('立即分享好友')

  await phone.control('answerNext', { path: '/cps.shopping/cpsUrl', code: 0, msg: '活动已结束' })
  await offer.tap()
  await phone.sees('活动已结束')
  const shop = page.context().waitForEvent('page')
  await offer.tap()
  await expect(await shop).toHaveURL(/promotion/)
  await (await shop).close()
  for (const tab of ['pages/index', 'pages/indexs']) await phone.open(tab)
  await phone.sees('立即分享好友')
})
