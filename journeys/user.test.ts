import { expect, test, type Phone } from './app'

const member = '13800000001'
const way = (phone: Phone, name: string) => phone.top.getByRole('button', { name })

test('what waits shows at once, and follows a payment', async ({ phone }) => {
  await phone.signIn(member)
  await phone.control('say', { from: 5, to: 1, text: '您反馈的问题已经处理好了' })
  await phone.open('')
  await phone.tap('我的')
  await phone.sees('数店SVIP')
  await expect(way(phone, '联系客服')).toHaveText(/^1/)
  await way(phone, '联系客服').tap()
  await phone.sees('您反馈的问题已经处理好了')
  await phone.rest()
  await phone.page.goBack()
  await expect(way(phone, '联系客服')).toHaveText(/^联系客服/)
  await phone.tap('复制')
  await phone.sees('复制成功')

  await expect(way(phone, '待发货')).toHaveText('2待发货')
  await phone.tap('待付款')
  await phone.tap('立即支付')
  await phone.tap('微信支付')
  await phone.tap('确认支付')
  await phone.tap('确认付款')
  await phone.isAt('pages/user/order/details')
  await phone.page.getByLabel('关闭').tap()
  await phone.isAt('pages/indexs')
  await phone.tap('我的')
  await expect(way(phone, '待付款')).toHaveText('待付款')
  await expect(way(phone, '待发货')).toHaveText('3待发货')

  await phone.tap('zodo')
  await phone.isAt('pages/webView')
})

test('without a network no counter reads 0, and all of them come back with it', async ({ phone }) => {
  await phone.signIn(member)
  await phone.control('failAll', { on: true, drop: true })
  await phone.open('pages/user')
  await phone.sees('今日活跃值：--')
  await phone.open('pages/users')
  await expect(way(phone, '收藏夹')).toHaveText('--收藏夹')
  await phone.control('failAll', { on: false })
  // Whatever reaches the server first brings the page back, without a tap.
  await phone.page
    .getByText('重试', { exact: true })
    .tap({ timeout: 2000 })
    .catch(() => {})
  await expect(way(phone, '收藏夹')).toHaveText(/^\d+收藏夹/)
  await phone.page.goBack()
  await phone.sees(/^今日活跃值：\d/)
})

test('what people own is found from here', async ({ phone }) => {
  await phone.signIn(member)
  await phone.open('pages/user')
  const ways = [
    ['钱包', '余额（元）', 'pages/user/shouyi/yue'],
    ['拼团订单', 'pages/apps/groups/order/order'],
    ['我的卡券', '联盟券', 'pages/user/redpacktransfer/couponlogs'],
    ['我的卡券', '店铺优惠券', 'pages/user/coupon/mycard'],
    ['用户建议', '我的举报', 'pages/user/complaint/lists'],
  ]
  for (const taps of ways) {
    const page = taps.pop()!
    for (const name of taps) await phone.tap(name)
    await phone.isAt(page)
    await phone.page.evaluate(pages => window.app.back(pages), taps.length)
    await phone.isAt('pages/user')
  }
})

test('visitors are invited to log in, and come back', async ({ phone }) => {
  await phone.open('pages/user')
  for (const own of ['待付款', '收藏中心', '钱包']) {
    await phone.tap(own)
    await phone.isAt('pages/user/auth/phone')
    await phone.seesNo('请先登录')
    await phone.page.goBack()
  }
  await phone.tap('点击头像登录')
  await phone.logIn(member)
  await phone.isAt('pages/user')
  await phone.sees('ID：800001')

  await phone.control('answerNext', { path: '/corvex/token/check', code: 0 })
  await phone.reload()
  await phone.sees('点击头像登录')
  await phone.seesNo('800001')
})

test('who came alone names the friend who brought them', async ({ phone }) => {
  await phone.signIn('13800000002')
  await phone.open('pages/user')
  await phone.tap('暂无好友')
  await phone.seesNo('暂无好友')
  await phone.tap('我的导师')
  await phone.sees('有问题可以问客服')
  await phone.page.goBack()
  await phone.isAt('pages/user')
  await phone.reload()
  for (const [id, answer] of Object.entries({ 12: '没有找到这位好友', 800002: '不能填写自己' })) {
    await phone.fill('请填写好友ID号', id)
    await phone.tap('确认')
    await phone.sees(new RegExp(answer))
  }
  await phone.fill('请填写好友ID号', '800011')
  await phone.tap('确认')
  await phone.seesNo('暂无好友')
  await phone.tap('我的导师')
  await phone.sees('您的导师未开启展示信息')
  await phone.reload()
  await phone.rest()
  await phone.seesNo('暂无好友')
})

test('whoever cancels the choice of a picture goes on, also where the browser keeps that to itself', async ({
  phone,
}) => {
  const { page, top } = phone
  await phone.signIn(member)
  const choose = async (button: string) => {
    await top.getByLabel(button).tap()
    const album = page.waitForEvent('filechooser')
    await phone.tap('从相册选择')
    return album
  }
  const photo = { name: '图.png', mimeType: 'image/png', buffer: await page.screenshot() }

  await phone.open('pages/user/portrait/portrait')
  await choose('头像')
  const late = await choose('头像')
  await phone.open('pages/user/setting/uploadCode')
  await choose('微信二维码')
  await (await choose('微信二维码')).setFiles(photo)
  await expect(top.getByLabel('微信二维码').locator('img')).toBeVisible()
  await phone.tap('确定')
  await phone.isAt('pages/user/portrait/portrait')

  await page.evaluate(() => window.app.relaunch('/pages/user'))
  await phone.isAt('pages/user')
  await late.setFiles(photo)
  await phone.rest()
  await expect(page.getByLabel('裁剪图片')).toHaveCount(0)
})
