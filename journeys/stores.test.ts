import { expect, test, type Phone } from './app'

const hangzhou = { id: 0, name: '杭州', lat: 30.287, lng: 120.154 }

/** As the list of all cities does. */
const pick = (phone: Phone, city: object) =>
  phone.page.evaluate(city => {
    const { exposed } = window.app.stack[0] as unknown as { exposed: { setTuanDianList(city: object): void } }
    exposed.setTuanDianList(city)
  }, city)

test('stores around the phone, in the order that one likes, and those of another city', async ({ phone }) => {
  const { top } = phone
  const cards = top.locator('article')
  await phone.open('pages/tuandian')
  await phone.sees('郑州市')
  await expect(cards.first()).toContainText('山野茶铺·郑东店')
  await phone.tap('附近数店')
  await expect(cards.nth(1)).toContainText('邻里便利')
  await expect(async () => {
    await cards.last().scrollIntoViewIfNeeded()
    await phone.sees('没有更多了')
  }).toPass()
  await expect(cards).toHaveCount(28)

  await pick(phone, hangzhou)
  await phone.sees('杭州市')
  await phone.sees('断桥边面馆')
  await expect(cards).toHaveCount(6)
  await phone.tap('优惠最高')
  await expect(cards.first()).toContainText('消费送100%红包')
})

test('who keeps to themselves where they are finds stores too', async ({ phone, context }) => {
  await context.clearPermissions()
  await phone.open('pages/tuandian')
  await phone.sees('定位中')
  await phone.tap('确定')
  await phone.sees('还不知道您在哪座城市')
  await expect(phone.top.locator('article')).toHaveCount(0)
  await pick(phone, hangzhou)
  await phone.sees('断桥边面馆')
  await phone.page.reload()
  await phone.sees('杭州市')

  const packet = phone.top.getByLabel('领红包')
  await packet.tap()
  await phone.tap('确定')
  await phone.top.getByLabel('关闭').tap()
  await phone.tap('首页')
  await phone.tap('数店')
  await phone.isAt('pages/tuandian')
  await expect(packet).toHaveCount(0)
})
