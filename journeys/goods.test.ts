import { expect, test } from './app'

const goods = 'pages/product/goods'

test('a SKU is chosen and put into the cart', async ({ phone }) => {
  const { page, top } = phone
  await phone.signIn('13800000002')
  await phone.open(`${goods}?id=1`)
  await phone.sees('降噪蓝牙耳机 头戴式 40小时续航')
  await phone.sees('曜石黑 / 标准版')

  await phone.tap('加入购物车')
  await phone.tap('礼盒版')
  await phone.sees('359')
  await expect(top.getByRole('button', { name: '樱花粉', exact: true })).toBeDisabled()
  await phone.tap('云雾白')
  await phone.tap('云雾白')
  await phone.tap('完成')
  await phone.sees('请选择完成规格')
  await phone.tap('云雾白')
  await top.getByRole('spinbutton').fill('9999')
  await top.getByRole('spinbutton').blur()
  await phone.sees(/数量不能超过库存 \d+ 件/)
  await top.getByRole('spinbutton').fill('2')
  await phone.tap('完成')
  await phone.sees('已加入购物车')
  const kept = await page.evaluate(() => JSON.parse(localStorage.getItem('corvex:cart')!))
  expect(kept).toMatchObject([{ number: 2, sku: { difference: ['云雾白', '礼盒版'], price: '359.00' } }])
})

test('the goods page begins with what its card has shown', async ({ phone }) => {
  const { page, top } = phone
  await phone.open(`${goods}?id=1`)
  await top.getByText('推荐商品').scrollIntoViewIfNeeded()
  const card = top.locator('li > [role=link]', { hasText: '自购省' }).first()
  const title = (await card.locator('h3').innerText()).replace(/^联盟\s*/, '')
  await phone.control('answerNext', { path: '/corvex/product/goods', delay: 3000 })
  await card.tap()
  await expect(top.locator('h1')).toContainText(title, { timeout: 1000 })
  await expect(top.getByText('加入购物车')).toHaveCount(0)
  await page.goBack()
  await phone.sees('推荐商品')
})

test('favourites and coupons are for those who have signed in, and a refusal undoes them', async ({
  phone,
}) => {
  await phone.open(`${goods}?id=1`)
  await phone.tap('收藏')
  await phone.isAt('pages/user/auth/phone')
  await phone.page.goBack()

  await phone.signIn('13800000002')
  await phone.control('answerNext', { path: '/corvex/product/follow', code: 0, msg: '收藏夹已满' })
  await phone.tap('收藏')
  await phone.sees('收藏夹已满')
  await phone.tap('收藏')
  await phone.sees('取消收藏')

  await phone.tap('更多')
  await phone.control('answerNext', { path: '/corvex/coupon/receive', code: 0, msg: '来晚了' })
  await phone.tap('立即领取')
  await phone.sees('来晚了')
  await phone.seesNo('已领取')
  await phone.tap('立即领取')
  await phone.sees('已领取')
})

test('a guest who buys goes on to the checkout with what was chosen', async ({ phone }) => {
  await phone.open(`${goods}?id=1`)
  await phone.tap('立即购买')
  await phone.tap('礼盒版')
  await phone.top.getByRole('spinbutton').fill('3')
  await phone.tap('完成')
  await phone.isAt('pages/user/auth/phone')
  await phone.logIn('13800000001')
  await phone.isAt('pages/user/order/addorder')
  await phone.sees('曜石黑-礼盒版')
  await phone.sees('共3件')
  await phone.page.goBack()
  await phone.sees('曜石黑 / 礼盒版')
})

test('free goods are exchanged for coupons', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open(`${goods}?id=301`)
  await phone.sees('运费0元 包邮到家')
  await phone.seesNo('加入购物车')
  await phone.tap('我要兑换')
  await phone.sees('免费券 12张')
})

test('what a link or a code leads to is asked for once, before its page is there', async ({ phone }) => {
  const asked: string[] = []
  phone.page.on('request', request => {
    const { pathname } = new URL(request.url())
    if (/product\/(goods|lists)$|shopInfo|shop\/(detail|getShopInfo)$/.test(pathname))
      asked.push(pathname.split('/').at(-1)!)
  })
  await phone.signIn('13800000001')
  // What that leaves out is there all the same.
  await phone.control('leaveOut')
  // Chats add something of their own to the address.
  await phone.page.goto('/?from=singlemessage#/pages/product/goods?id=3630&invite_code=800004')
  await phone.sees('中评 (0)')
  await phone.page.goto('about:blank')
  await phone.page.goto('/#/pages/paymentWechat?shopId=4')
  await phone.sees('支付金额')
  await phone.page.goto('about:blank')
  await phone.page.goto('/#/pages/shop/index?id=4')
  await phone.sees('店铺宝贝')
  await phone.page.goto('about:blank')
  await phone.page.goto('/#/pages/tuandian/detail?shop_id=4')
  await phone.sees('用户评价')
  await phone.rest()
  expect(asked).toEqual(['goods', '4', 'getShopInfo', 'lists', 'detail'])
})
