import { expect, test } from './app'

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

  await phone.tap('郑州市')
  await phone.tap('杭州市')
  await phone.isAt('pages/tuandian')
  await phone.sees('杭州市')
  await phone.sees('断桥边面馆')
  await expect(cards).toHaveCount(6)
  await phone.tap('优惠最高')
  await expect(cards.first()).toContainText('消费送100%红包')
})

test('who keeps to themselves where they are finds stores too', async ({ phone, context }) => {
  const { top } = phone
  await context.clearPermissions()
  await phone.open('pages/tuandian')
  await phone.sees('定位中')
  await phone.tap('确定')
  await phone.sees('还不知道您在哪座城市')
  await expect(top.locator('article')).toHaveCount(0)
  await phone.tap('选择城市')
  await top.getByPlaceholder('城市名称').fill('杭')
  await phone.sees('搜索城市')
  await top.getByRole('button', { name: '杭州市' }).first().tap()
  await phone.sees('断桥边面馆')
  await phone.reload()
  await phone.sees('杭州市')

  const packet = top.getByLabel('领红包')
  await packet.tap()
  await phone.tap('确定')
  await top.getByLabel('关闭').tap()
  await phone.tap('首页')
  await phone.tap('数店')
  await phone.isAt('pages/tuandian')
  await expect(packet).toHaveCount(0)
})
