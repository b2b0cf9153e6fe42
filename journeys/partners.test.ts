import { expect, test, type Phone } from './app'

const figure = (phone: Phone, name: string) => phone.top.locator('.figure', { hasText: name }).locator('b')
const card = (phone: Phone, name: string) => phone.top.locator('article', { hasText: name })

test('what a friend buys shows in every list of who has invited them, with the same amount', async ({
  phone,
  other,
}) => {
  await phone.signIn('13800000001')
  await phone.open('pages/dataInfo')
  await phone.rest()
  const orders = Number(await figure(phone, '今日订单').textContent())
  await phone.fill('请输入合伙人ID或手机号', '800002')
  await phone.tap('搜索')
  await phone.sees('没有找到这位合伙人')
  await phone.fill('请输入合伙人ID或手机号', '800004')
  await phone.tap('搜索')
  await expect(phone.top.locator('article')).toHaveCount(1)
  const earned = async () => {
    await phone.rest()
    const text = await card(phone, '陈大海').locator('footer').textContent()
    return [...text!.matchAll(/￥([\d.]+)/g)].map(([, amount]) => Math.round(Number(amount) * 100))
  }
  const [today, ever] = (await earned()) as [number, number]

  await other.signIn('13800000004')
  const goods = JSON.stringify([{ goods_id: 1, sku_id: 101, number: 1 }])
  await other.open(`pages/user/order/addorder?data=${encodeURIComponent(goods)}`)
  await other.tap('提交订单')
  await other.isAt('pages/user/money/pay')
  await other.tap('确认支付')
  await other.tap('确认付款')
  await other.isAt('pages/user/order/details')

  await figure(phone, '今日订单').tap()
  await phone.isAt('pages/page/todaycopartnerDetail')
  const row = card(phone, '陈大海').first()
  const income = Number(/\+([\d.]+)元/.exec((await row.textContent())!)![1])
  await expect(row).toContainText('￥299.00')
  expect(income).toBe(8.97)

  await phone.page.goBack()
  await expect(figure(phone, '今日订单')).toHaveText(String(orders + 1))
  expect(await earned()).toEqual([today + 897, ever + 897])
  await phone.tap('详情')
  await phone.isAt('pages/page/copartnerDetail')
  await phone.sees(`+${income}元`)
})

test('who leaves the page before their payment is known comes back to a membership', async ({ phone }) => {
  await phone.signIn('13800000002')
  await phone.control('delayNotices', { seconds: 3600 })
  await phone.open('pages/shareorder/index/index')
  await phone.tap('立即开通')
  await phone.tap('微信')
  await phone.tap('确认付款')
  await phone.seesNo('确认付款')
  await phone.sees('开通中')
  await phone.reload()
  await phone.sees('开通中')
  await phone.open('pages/page/copartner1')
  await phone.sees('开通中')
  await phone.control('passTime', { seconds: 7200 })
  await phone.sees(/可抢红包/)
  await phone.top.getByLabel('关闭').tap()
  await phone.page.goBack()
  await phone.sees('开通成功，您的红包已就绪')
  await phone.top.getByLabel('关闭').tap()
  await phone.seesNo('立即开通')
  expect(await phone.page.evaluate(() => localStorage.getItem('share_code'))).toMatch(/\w{8}/)
})
