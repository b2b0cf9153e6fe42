import { expect, test, type Phone } from './app'

const member = '13800000001'
const checkout = (...items: [goods_id: number, sku_id: number, number?: number][]) => {
  const data = items.map(([goods_id, sku_id, number = 1]) => ({ goods_id, sku_id, number }))
  return `pages/user/order/addorder?data=${encodeURIComponent(JSON.stringify(data))}`
}

/** How many orders wait for what, once the server has said so. */
async function counters({ page }: Phone) {
  const read = () => page.evaluate(() => JSON.parse(localStorage.getItem('corvex:statis') ?? '{}'))
  await expect.poll(read).toHaveProperty('isCounted', true)
  return (await read()).order
}

async function payWith(phone: Phone, outcome: string) {
  await phone.tap('微信支付')
  await phone.tap('确认支付')
  await phone.tap(outcome)
}

test('buying goods at once with a coupon, and the red packet for what was paid', async ({ phone }) => {
  await phone.signIn(member)
  await phone.open('pages/product/goods?id=1')
  await phone.tap('更多')
  await phone.page.locator('article', { hasText: '满199减20' }).getByText('立即领取').tap()
  await phone.sees('已领取')
  await phone.tap('完成')
  await phone.tap('立即购买')
  await phone.tap('完成')
  await phone.isAt('pages/user/order/addorder')
  await phone.sees('声隅数码旗舰店')
  await phone.sees('满199减20')
  const { pay, delive, whole } = await counters(phone)
  await phone.tap('提交订单')
  await phone.isAt('pages/user/money/pay')
  await phone.page.goBack()
  await phone.isAt('pages/user/order/order')
  const open = await phone.page.evaluate(() => window.app.stack.map(({ route }) => route))
  expect(open).not.toContain('pages/user/order/addorder')
  await phone.top.locator('article', { hasText: '279.00' }).getByText('立即支付').tap()
  await phone.isAt('pages/user/money/pay')
  await phone.rest()
  expect(await counters(phone)).toMatchObject({ pay: pay + 1, whole: whole + 1 })

  await phone.tap('确认支付')
  await phone.sees('请选择支付方式')
  await phone.tap('确定')
  for (const outcome of ['取消付款', '付款失败']) {
    await payWith(phone, outcome)
    await phone.sees('支付失败')
    await phone.tap('确定')
    await phone.tap('微信支付')
  }
  await payWith(phone, '确认付款')
  await phone.isAt('pages/user/order/details')
  await phone.sees('付款成功')
  await phone.sees('41.85')
  await phone.tap('分享给好友')
  await phone.tap('微信好友')
  await phone.sees('发送给微信好友')
  await phone.page.goBack()
  await phone.seesNo('发送给微信好友')
  await phone.sees('41.85')
  await expect.poll(() => counters(phone)).toMatchObject({ pay, delive: delive + 1, whole: whole + 1 })
  await phone.reload()
  await phone.sees('微信支付')
  await phone.seesNo('Dovena红包:')
  await phone.open('pages/user/coupon/mycard')
  await phone.tap('已使用')
  await phone.sees('满199减20')
})

test('several shops in one payment, which survives lost answers', async ({ phone }) => {
  await phone.signIn(member)
  for (const id of [1, 105]) {
    await phone.open(`pages/product/goods?id=${id}`)
    await phone.tap('加入购物车')
    await phone.tap('完成')
    await phone.sees('已加入购物车')
  }
  await phone.open('pages/cart')
  await phone.tap('去结算')
  await phone.sees('Dovena自营')
  await phone.top.getByPlaceholder('订单备注可选').last().fill('放门口')
  await phone.tap('上门自提')
  await phone.tap('快递配送')
  await expect(phone.top.getByPlaceholder('订单备注可选').last()).toHaveValue('放门口')

  await phone.loseAnswer('/order/addOrder')
  await phone.tap('提交订单')
  await phone.sees('网络不给力，订单可能已经提交')
  const { whole } = await counters(phone)
  await phone.tap('重试')
  await phone.sees('合并支付 2个订单')
  expect(await phone.page.evaluate(() => localStorage.getItem('corvex:cart'))).toBe('[]')
  await phone.tap('支付宝')
  await phone.tap('合并支付')
  await phone.sees('334.90')
  await phone.loseAnswer('/sandbox/pay')
  await phone.tap('确认付款')
  await phone.isAt('pages/user/order/details')
  await expect(phone.top.getByText('付款成功')).toHaveCount(2)
  await expect.poll(async () => (await counters(phone)).whole).toBe(whole + 2)
  await phone.top.getByLabel('关闭').tap()
  await phone.seesNo('Dovena红包:')
})

/** The order is placed, the answer gets lost, and the page is loaded anew. */
async function orderUnheard(phone: Phone) {
  await phone.signIn(member)
  await phone.open(checkout([1, 101]))
  await phone.loseAnswer('/order/addOrder')
  await phone.tap('提交订单')
  await phone.sees('网络不给力，订单可能已经提交')
  await phone.reload()
}

test('nobody orders the same twice without knowing it, whatever becomes of the page', async ({ phone }) => {
  const question = '您刚才提交的订单还没有收到结果，可能已经生成'
  await orderUnheard(phone)
  await phone.sees(question)
  // The way to the orders gets lost as well.
  const way = /\/$|\/order[^/]*$/
  await phone.page.route(way, route => route.abort())
  await phone.tap('查看订单')
  await phone.sees('网络不给力，请稍后再试')
  await phone.page.unroute(way)
  await phone.reload()
  await phone.sees(question)
  await phone.tap('继续下单')
  await phone.fill('订单备注可选', '放门口')
  await phone.tap('提交订单')
  await phone.sees('订单已提交，请查看订单')
  await phone.tap('查看订单')
  await expect(phone.top.locator('article', { hasText: '299.00' }).getByText('立即支付')).toHaveCount(1)
})

test('an earlier order that costs something else is paid for by those who know it', async ({ phone }) => {
  await orderUnheard(phone)
  await phone.tap('继续下单')
  await phone.open('pages/product/goods?id=1')
  await phone.tap('更多')
  await phone.page.locator('article', { hasText: '满199减20' }).getByText('立即领取').tap()
  await phone.sees('已领取')
  await phone.open(checkout([1, 101]))
  await phone.tap('继续下单')
  await phone.sees('279.00')
  await phone.tap('提交订单')
  await phone.sees('您刚才已经提交过订单，应付￥299.00，不是现在显示的￥279.00')
  await phone.tap('去付款')
  await phone.isAt('pages/user/money/pay')
  await phone.sees('299.00')
})

test('goods that go while another address is chosen leave the rest to that one', async ({ phone }) => {
  await phone.signIn(member)
  await phone.open(checkout([501, 50101], [1, 101]))
  await phone.sees('共2件')
  await phone.top.getByText(/文三路/).tap()
  await phone.control('list', { goods: 501, listed: false })
  await phone.top.getByText(/良渚街道/).tap()
  await phone.tap('我知道了')
  await phone.sees('共1件')
  await expect(phone.top.getByText('提交订单')).toBeEnabled()
  await phone.sees(/良渚街道/)
})

test('what was ticked pays, whatever becomes of other choices', async ({ phone }) => {
  const ask = { path: '/corvex/order/getOrderGoodsList' }
  await phone.signIn(member)
  await phone.open(checkout([105, 10501]))
  await phone.tap('消费券抵扣')
  await phone.tap('我知道了')
  await phone.top.getByText(/文三路/).tap()
  await phone.control('answerNext', { ...ask, code: 0, msg: '该地址不在配送范围', times: 3 })
  for (const address of [/良渚街道/, /平江路/]) {
    await phone.top.getByText(address).tap()
    await phone.isAt('pages/user/order/addorder')
    await phone.isAt('pages/user/address/address')
  }
  await phone.top.getByText(/良渚街道/).tap()
  await phone.sees(/良渚街道/)

  // Before money has its price, another address is chosen, and the network goes.
  await phone.control('answerNext', { ...ask, delay: 3000 })
  await phone.top.getByText('微信/支付宝支付').tap()
  await phone.top.getByText(/良渚街道/).tap()
  await phone.page.route(`**${ask.path}`, route => route.abort(), { times: 1 })
  await phone.top.getByText(/平江路/).tap()
  await phone.sees(/良渚街道/)
  await phone.tap('提交订单')
  await phone.sees('付款成功')
  await phone.sees('红包支付')
})

test('what a phone without a network has not paid for can be paid for again soon', async ({ phone }) => {
  await phone.signIn(member)
  await phone.page.clock.install()
  await phone.open('pages/user/order/order?state=1')
  await phone.tap('立即支付')
  await phone.tap('微信支付')
  await phone.tap('确认支付')
  await phone.sees('确认付款')
  for (const path of ['/sandbox/pay', '/callback/checkOrder'])
    await phone.page.route(`**${path}`, route => route.abort(), { times: 1 })
  await phone.tap('确认付款')
  await phone.isAt('pages/user/order/details')
  await phone.sees('支付确认中')
  await phone.control('passTime', { seconds: 185 })
  await phone.page.clock.fastForward('03:05')
  await phone.sees('等待您付款')
})

test('a checkout that was left standing knows what was ordered and sold meanwhile', async ({ phone }) => {
  const standing = `${checkout([501, 50101], [1, 101, 2])}&at=${Date.now()}`
  await phone.signIn(member)
  await phone.open(standing)
  await phone.sees('共3件')
  await phone.control('restock', { goods: 501, price: '29.90', stock: 0 })
  await phone.tap('提交订单')
  await phone.sees(/烟台红富士苹果.*库存不足或已下架/)
  await phone.tap('我知道了')
  await phone.sees('共2件')
  await phone.tap('提交订单')
  await phone.isAt('pages/user/money/pay')

  await phone.control('list', { goods: 501, listed: false })
  let prices = 0
  phone.page.on('request', request => void (request.url().endsWith('/getOrderGoodsList') && prices++))
  await phone.open(standing)
  await phone.tap('我知道了')
  await phone.sees('共2件')
  expect(prices).toBe(2)
  await phone.tap('提交订单')
  await phone.sees('其中有您已经下单的商品，要再下一单吗？')
  await phone.tap('查看订单')
  await expect(phone.top.locator('article', { hasText: '598.00' })).toHaveCount(1)
})

test('what the server hears of late is paid for once', async ({ phone }) => {
  await phone.signIn(member)
  await phone.control('delayNotices', { seconds: 600 })
  await phone.open('pages/user/order/order?state=1')
  await phone.tap('立即支付')
  await payWith(phone, '确认付款')
  await phone.sees('支付确认中')
  await phone.page.goBack()
  await phone.sees('支付确认中')
  await phone.seesNo('立即支付')
  await phone.reload()
  await phone.top.getByText('真无线蓝牙耳机').tap()
  await phone.sees('正在等待支付结果，请勿重复支付')
  await phone.control('passTime', { seconds: 600 })
  await phone.sees('Dovena红包:')
  await phone.sees('付款成功')
})

test('vouchers pay for everything or nothing', async ({ phone }) => {
  // Whatever a server writes as a text counts as the number that it is.
  await phone.control('writeTexts')
  await phone.signIn(member)
  await phone.open(checkout([105, 10501], [1, 102]))
  await phone.tap('消费券抵扣')
  await phone.tap('我知道了')
  await phone.tap('提交订单')
  await phone.sees('消费券余额不足')
  await phone.control('list', { goods: 105, listed: false })
  await phone.top.getByText('浙江省').tap()
  await phone.isAt('pages/user/address/address')
  // The rest has its price, and the network goes.
  let prices = 0
  const ask = '**/order/getOrderGoodsList'
  await phone.page.route(ask, route => (++prices === 2 ? route.abort() : route.continue()))
  await phone.page.goBack()
  await phone.tap('我知道了')
  await phone.seesNo('消费券抵扣')
  await phone.page.unroute(ask)
  expect(prices).toBe(2)
  await phone.tap('提交订单')
  await phone.isAt('pages/user/money/pay')
  await phone.control('list', { goods: 105, listed: true })
  await phone.open(checkout([105, 10501, 3]))
  await phone.top.getByText('浙江省').tap()
  await phone.sees('古丽')
  await phone.control('answerNext', { path: '/corvex/order/getOrderGoodsList', delay: 1000 })
  await phone.top.getByText('古丽').tap()
  await phone.isAt('pages/user/order/addorder')
  // Before that address has its price.
  await phone.top.getByText('消费券抵扣', { exact: true }).tap()
  await phone.tap('我知道了')
  await phone.sees('古丽')
  await phone.fill('订单备注可选', '放门口')
  await phone.reload()
  await phone.sees('古丽')
  await expect(phone.top.getByPlaceholder('订单备注可选')).toHaveValue('放门口')
  await phone.tap('提交订单')
  await phone.sees('付款成功')
  await phone.sees('红包支付')
  await phone.seesNo('Dovena红包:')
})

test('what vouchers have paid for is found again, and what they no longer pay for has its price', async ({
  phone,
}) => {
  await phone.signIn(member)
  await phone.open(checkout([105, 10501, 8]))
  await phone.tap('上门自提')
  await phone.tap('消费券抵扣')
  await phone.tap('我知道了')
  const refused = { path: '/corvex/order/getOrderGoodsList', code: 0, msg: '消费券余额不足' }
  await phone.control('answerNext', refused)
  await phone.reload()
  await phone.sees('消费券余额不足')
  // It has a price without them, and is still picked up.
  await phone.sees('共8件，合计：')
  await expect(phone.top.getByText('提交订单')).toBeEnabled()
  await phone.seesNo(/浙江省/)

  await phone.tap('消费券抵扣')
  await phone.tap('我知道了')
  await phone.loseAnswer('/order/addOrder')
  await phone.tap('提交订单')
  await phone.sees('网络不给力，订单可能已经提交')
  await phone.reload()
  await phone.tap('继续下单')
  await phone.tap('提交订单')
  await phone.sees(/您刚才已经提交过订单，应付￥0.00/)
  await phone.tap('去付款')
  await phone.sees('付款成功')
})

test('the free mall takes free coupons, and more of them for a far-off address', async ({ phone }) => {
  await phone.signIn(member)
  await phone.control('answerNext', {
    path: '/corvex/order/getOrderGoodsList',
    code: 0,
    msg: '请添加收货地址',
  })
  await phone.open(checkout([302, 30201]))
  await phone.sees('请添加收货地址')
  await phone.isAt('pages/user/address/address')
  await phone.tap('古丽')
  await phone.sees(/偏远地区.*30张/)
  await phone.tap('我知道了')
  await phone.sees('免费券 30张')
  await phone.tap('免费券抵扣')
  await phone.sees('￥0.00')
  await phone.tap('提交订单')
  await phone.sees('付款成功')
  await phone.sees('30张免费券')
  await phone.sees('免费券支付')
  await phone.seesNo('退款')
})

test('goods that are picked up have a code, until the shop has scanned it', async ({ phone }) => {
  await phone.signIn('13800000002')
  await phone.open(checkout([205, 20501]))
  await phone.tap('提交订单')
  await phone.sees('请填写地址')
  await phone.tap('上门自提')
  await phone.tap('提交订单')
  await phone.tap('确认支付')
  await phone.tap('确认付款')
  await phone.sees('核销码')
  await expect(phone.top.getByLabel('二维码')).toBeVisible()
  await phone.control('verify')
  await phone.reload()
  await phone.sees('已核销')
  await phone.seesNo('核销码')
})

test('an order waits in the list until it is paid for, and goes its way from there', async ({ phone }) => {
  await phone.signIn(member)
  await phone.open('pages/user/order/order?state=1')
  await phone.sees('未支付订单在')
  await phone.tap('修改地址')
  await phone.tap('林建国')
  await phone.sees('地址修改成功')
  await phone.tap('立即支付')
  await phone.isAt('pages/user/money/pay')
  await payWith(phone, '确认付款')
  await phone.sees(/平江路118号/)
  await phone.sees('Dovena红包:')
  await phone.page.goBack()
  await phone.seesNo('Dovena红包:')
  await phone.page.goBack()
  await phone.swipe('没有找到任何订单', -180)
  await phone.sees('真无线蓝牙耳机')
  await phone.control('ship')
  await phone.tap('待收货')
  await phone.tap('确认收货')
  await phone.sees('确认后不能再申请退款')
  await phone.loseAnswer('/order/confirmOrder')
  await phone.tap('确认收货')
  await phone.sees('评论订单')
})

test('an unpaid order is cancelled, and taken out of the list', async ({ phone }) => {
  await phone.signIn(member)
  await phone.open('pages/user/order/order')
  await phone.control('answerNext', { path: '/corvex/order/cancelOrder', code: 0, msg: '请稍后再试' })
  await phone.tap('取消订单')
  await phone.tap('确定取消')
  await phone.sees('请稍后再试')
  await phone.sees('等待支付')
  await phone.rest()
  const { pay, whole } = await counters(phone)
  // Whoever heard that it had failed would hit the next order with the same tap.
  await phone.loseAnswer('/order/cancelOrder')
  await phone.tap('取消订单')
  await phone.tap('确定取消')
  await phone.seesNo('等待支付')
  await expect.poll(() => counters(phone)).toMatchObject({ pay: pay - 1, whole: whole - 1 })
  const closed = phone.top.getByText('订单已关闭')
  const remove = async () => {
    await phone.top.getByLabel('删除订单').first().tap()
    await phone.tap('删除')
  }
  // While nobody can tell whether it is gone, it keeps its place.
  await phone.rest()
  await phone.loseAnswer('/order/delOrder')
  await phone.page.route('**/order/getOrderList*', route => route.abort(), { times: 1 })
  await remove()
  await phone.sees('网络不给力')
  await phone.rest()
  await expect(closed).toHaveCount(2)
  await phone.loseAnswer('/order/delOrder')
  await remove()
  await expect(closed).toHaveCount(1)
})

test('time closes what nobody has paid for', async ({ phone }) => {
  await phone.signIn(member)
  await phone.page.clock.install()
  await phone.open('pages/user/order/order')
  await phone.sees('后自动关闭')
  await expect(phone.top.getByText('订单已关闭')).toHaveCount(1)
  await phone.control('passTime', { seconds: 24 * 60 })
  // Both questions get lost at first.
  for (const path of ['getOrderInfo*', 'cancelOrder'])
    await phone.page.route(`**/order/${path}`, route => route.abort(), { times: 1 })
  await phone.page.clock.fastForward('24:00')
  await expect(phone.top.getByText('订单已关闭')).toHaveCount(2)
  await phone.seesNo('后自动关闭')
})

for (const [name, userAgent] of Object.entries({ 微信支付: 'MicroMessenger/8.0', 支付宝: 'AlipayClient/10' }))
  test.describe(`in the browser of ${name}`, () => {
    test.use({ userAgent })

    test('its own payment service is asked', async ({ phone }) => {
      await phone.signIn(member)
      await phone.page.addInitScript(() => {
        const settle = (pay_no: string) =>
          fetch('/sandbox/pay', { method: 'POST', body: JSON.stringify({ pay_no }) })
        const invoke = async (name: string, send: { package: string }, done: (answer: object) => void) => {
          if (name === 'getBrandWCPayRequest') await settle(send.package.replace('prepay_id=', ''))
          done({ err_msg: `${name}:ok` })
        }
        const call = async (_: string, send: { tradeNO: string }, done: (answer: object) => void) => {
          await settle(send.tradeNO)
          done({ resultCode: '9000' })
        }
        Object.assign(window, { WeixinJSBridge: { invoke, on() {} }, AlipayJSBridge: { call } })
      })
      await phone.open('pages/user/order/order?state=1')
      await phone.tap('立即支付')
      await phone.tap(name)
      await phone.tap('确认支付')
      await phone.sees('付款成功')
    })
  })
