import { expect, test } from './app'

test('home greets visitors, and leads them to log in', async ({ phone }) => {
  await phone.open('')
  await phone.sees('点击登录/注册')
  await phone.sees('0.00')
  await phone.sees(/获得.*Dovena红包/)
  await phone.sees('商家收款云音箱 4G版 到账大声播报 免流量费')
  await phone.tap('每日领红包')
  await phone.isAt('pages/user/auth/phone')
  await phone.page.goBack()
  await phone.signIn('13800000001')
  await phone.sees('林小满')
  await phone.sees('1295.43')
  await phone.tap('会员权益')
  await phone.isAt('pages/article/details')
})

test('money that was paid out is told of once, however often the app starts', async ({ phone }) => {
  const { top, control } = phone
  await phone.signIn('13800000001')
  await control('payOut', { kind: 'czb', money: '18.8', types: 'wechat' })
  await phone.open('')
  await phone.sees('加油分红到账啦')
  await control('payOut', { kind: 'mobile_pid', money: '6', types: 'money' })
  await phone.tap('红包已到账KTZ余额')
  await phone.sees('话费消费合伙人收益已到账KTZ余额')
  await phone.sees('到账金额：￥6.00')
  await phone.rest()

  await control('answerNext', { path: '/index/delRedis', status: 500 })
  await phone.tap('红包已到账微信')
  await phone.sees('加油分红已到账微信')
  await phone.sees('18.80')
  await top.getByRole('button', { name: '关闭' }).tap()
  await phone.seesNo('收款渠道')
  await phone.reload()
  await phone.rest()
  await phone.seesNo('收款渠道')
})

test('money that was paid out while another page was open is told of at home', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open('pages/user')
  await phone.control('payOut', { money: '18.8' })
  await phone.rest()
  await phone.tap('首页')
  await phone.sees('18.80')
  await phone.sees('收款渠道')
})

test('what comes last lies on top, and the back button closes that first', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.control('payOut')
  await phone.open('')
  await phone.sees('打款金额')
  await phone.control('say')
  await phone.top.getByText('去看看').tap({ trial: true })
  await phone.page.goBack()
  await phone.seesNo('去看看')
  await phone.sees('打款金额')
})

test('news wait for each other, and are news only once', async ({ phone }) => {
  const { page, top } = phone
  await phone.signIn('13800000004')
  await phone.control('advertise', { campaign: 'live' })
  await phone.open('')
  const heard: string[] = []
  const picture = top.locator('img[role=link]')
  const news = { 平台公告: top.getByText('平台公告'), 活跃值收益: top.getByText('活跃值收益'), 直播: picture }
  for (let count = 0; count < 3; count++) {
    const [name] = await Promise.any(
      Object.entries(news).map(async ([name, view]) => {
        await view.waitFor()
        return [name]
      }),
    )
    heard.push(name!)
    if (name === '活跃值收益') await news.活跃值收益.tap()
    else await top.getByRole('button', { name: '关闭' }).tap()
    await news[name as keyof typeof news].waitFor({ state: 'hidden' })
  }
  expect(heard.sort()).toEqual(['平台公告', '活跃值收益', '直播'])
  const asked = page.waitForResponse(/\/level\/queryConfirmstatus/)
  await phone.reload()
  await asked
  await phone.rest()
  for (const view of Object.values(news)) await expect(view).toBeHidden()
})

test('the service button counts what waits, and can be put aside', async ({ phone }) => {
  const { page, top } = phone
  await phone.signIn('13800000001')
  await phone.open('')
  await phone.rest()
  const button = top.getByRole('button', { name: '联系客服' })
  await phone.control('say', { from: 5, to: 1, text: '您反馈的问题已经处理好了' })
  await phone.control('say', { from: 5, to: 1, text: '欢迎使用在线客服，当前为智能客服在线' })
  await expect(button).toHaveText('1')

  const place = async () => (await button.boundingBox())!
  const { x, y } = await place()
  await page.mouse.move(x + 20, y + 20)
  await page.mouse.down()
  await page.mouse.move(x - 100, y - 200, { steps: 4 })
  await page.mouse.move(x - 900, y - 200)
  await page.mouse.up()
  expect(await place()).toMatchObject({ x: 0, y: y - 220 })
  await expect(button).toHaveText('1')
  await button.tap()
  await expect(button).toHaveText('')
})
