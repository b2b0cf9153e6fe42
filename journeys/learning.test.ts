import { expect, test } from './app'

test('members pass on pictures and words, and friends see them without signing in', async ({
  phone,
  other,
}) => {
  await phone.page.context().grantPermissions(['clipboard-read'])
  await phone.signIn('13800000001')
  await phone.open('pages/user/xuexi/xuanchuan')
  await phone.tap('出行加油')
  await phone.seesNo('早安，今天也要好好吃饭')
  await phone.tap('加油之前，先看一眼')
  await phone.isAt('pages/user/xuexi/xuanchuanDetail')

  // One of the pictures doesn't come: the other lands on the phone, and nobody is told that all is well.
  await phone.page.route('**/poster/card.jpg', route => route.abort(), { times: 9 })
  const saved = phone.page.waitForEvent('download')
  await phone.tap('下载素材')
  expect((await saved).suggestedFilename()).toMatch(/\.jpg$/)
  await phone.sees('1个下载失败')
  await phone.tap('复制文案')
  const words = await phone.page.evaluate(() => navigator.clipboard.readText())
  expect(words).toContain('附近油站一目了然，每升直降。\n礼金卡自动抵扣')
  await phone.tap('分享')
  await phone.tap('链接')
  const link = await phone.page.evaluate(() => navigator.clipboard.readText())
  expect(link).toContain('invite_code=800001')

  await other.open(link.split('/#/')[1]!)
  await other.sees('加油之前，先看一眼')
  await expect(other.top.getByText('分享')).toHaveCount(0)

  await phone.open('pages/user/xuexi/xuanchuanSearch')
  await phone.fill('请输入关键词搜索', '水果')
  await phone.sees('当季水果，坏果包赔')
  await phone.seesNo('早安，今天也要好好吃饭')
  await phone.fill('请输入关键词搜索', '没有的词')
  await phone.sees('没有找到相关素材')
})

test('newcomers find answers, courses and tutorials, signed in or not', async ({ phone }) => {
  await phone.open('pages/user/fuwu/wenti')
  const answer = phone.top.getByText('确认收货前都可以申请')
  await expect(answer).not.toBeInViewport()
  await phone.tap('怎样申请退款或退货？')
  await expect(answer).toBeInViewport()

  await phone.open('pages/user/xuexi/School')
  await phone.sees('755人已学习')
  await phone.tap('老顾客为什么会再来')
  await phone.sees('因为他知道，下次来还有红包。')
  await phone.page.goBack()
  await phone.sees('756人已学习')
  await phone.page.route('**/*.mp4', route => route.abort())
  await phone.tap('三分钟认识 Dovena')
  await phone.sees('视频暂时无法播放')
  await phone.page.unroute('**/*.mp4')
  await phone.seesNo('视频暂时无法播放')
  await expect(phone.top.locator('video')).toHaveJSProperty('paused', false)

  await phone.open('pages/user/xuexi/jiaocheng')
  await phone.tap('线下开店')
  await phone.seesNo('怎样邀请好友')
  await phone.tap('证件照片怎么拍，一次就通过')
  await phone.isAt('pages/user/xuexi/jiaocheng_detail')
  await phone.sees('多数退回都是因为照片看不清。拍之前看这四点。')
})
