import { drag } from '../scripts/phone.js'
import { expect, test } from './app'

test('a shop, its coupon and its goods are kept for later, and a refusal changes nothing', async ({
  phone,
}) => {
  const { top } = phone
  await phone.signIn('13800000002')
  await phone.open('pages/shop/index?id=4')
  await phone.tap('山野茶铺')
  await phone.sees('粉丝数 8651')
  await phone.control('answerNext', { path: '/corvex/find/user/setFindUser', code: 0, msg: '操作太频繁' })
  await phone.tap('关注')
  await phone.sees('操作太频繁')
  await phone.sees('粉丝数 8651')
  await phone.tap('关注')
  await phone.sees('已关注')
  await phone.sees('粉丝数 8652')

  await phone.open('pages/user/coupon/apply?id=401')
  await phone.loseAnswer('/coupon/receive')
  await phone.tap('立即领取')
  await phone.sees('已领取')
  await phone.open('pages/user/coupon/mycard')
  await phone.sees('山野茶铺')

  await phone.open('pages/product/goods?id=401')
  await phone.tap('收藏')
  await phone.sees('取消收藏')
  await phone.open('pages/user/collect')
  const bin = top.getByRole('button', { name: '取消收藏' })
  await phone.control('answerNext', { path: '/corvex/product/follow', code: 0, msg: '稍后再试' })
  await bin.tap()
  await phone.sees('稍后再试')
  await expect(bin).toHaveCount(1)
  await bin.tap()
  await phone.sees('你还没有任何收藏')
})

test('a channel leads on to its categories, also by a swipe over its only banner, and each begins as 综合 says', async ({
  phone,
}) => {
  const { page, top } = phone
  await phone.open('pages/appshop/index')
  const banner = top.locator('img[src*="banner/street"]')
  await banner.scrollIntoViewIfNeeded()
  await phone.rest()
  const { x, y } = (await banner.boundingBox())!
  await drag(page, { x: x + 300, y: y + 40 }, { x: -200 })
  await expect(top.getByRole('tab', { name: '茶酒饮品' })).toHaveAttribute('aria-selected', 'true')

  const first = top.locator('.van-swipe-item:not([inert]) h3').first()
  const best = await first.innerText()
  await phone.tap('新上架')
  await expect(first).not.toHaveText(best)
  await phone.tap('综合')
  await expect(first).toHaveText(best)
})
