import { expect, test } from './app'

const tab = 'pages/freeshop'

test('a gift of the free mall is chosen from the tab and exchanged for coupons', async ({ phone }) => {
  const { page, top } = phone
  await phone.signIn('13800000001')
  await phone.open('')
  await phone.tap('免费商城')
  await phone.isAt(tab)
  await phone.tap('厨房小物')
  await phone.seesNo(/精梳棉中筒袜 5双装/)
  await top.locator('li > [role=link]', { hasText: '鸡翅木筷子' }).tap()
  await phone.tap('我要兑换')
  await phone.sees('免费券 16张')
  await phone.tap('完成')
  await phone.tap('免费券抵扣')
  await phone.sees('￥0.00')
  await phone.tap('提交订单')
  await phone.sees('付款成功')
  await phone.sees('16张免费券')

  await page.evaluate(() => window.app.open('/pages/freeshop'))
  await phone.isAt(tab)
  await phone.sees('林** 刚兑换了鸡翅木筷子')
})

test('the free mall keeps shelf, order and place while somebody looks at goods', async ({ phone }) => {
  const { page, top } = phone
  const titles = top.locator('li > [role=link] h3')
  const scrolled = () => top.locator('.scroller').evaluate(({ scrollTop }) => scrollTop)
  await phone.open(tab)
  await phone.tap('厨房小物')
  for (const first of [/竹纤维洗碗巾/, /分格饭盒/, /竹纤维洗碗巾/]) {
    await phone.tap('价格')
    await expect(titles.first()).toHaveText(first)
  }
  await expect(titles).toHaveCount(4)

  await titles.last().scrollIntoViewIfNeeded()
  const place = await scrolled()
  expect(place).toBeGreaterThan(0)
  await titles.last().tap()
  await phone.isAt('pages/product/goods')
  await page.goBack()
  await phone.isAt(tab)
  expect(await scrolled()).toBe(place)

  await phone.tap('我的')
  await phone.isAt('pages/user')
  await phone.tap('免费商城')
  await phone.isAt(tab)
  expect(await scrolled()).toBe(0)
  await expect(titles).toHaveCount(4)

  await top.getByLabel('免费券使用说明').tap()
  await phone.sees('包邮到家')
  await phone.tap('包邮到家')
  await phone.seesNo('包邮到家')
})
