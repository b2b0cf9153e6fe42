import { drag } from '../scripts/phone.js'
import { expect, test } from './app'

test('people in a live room hear each other, ask about goods and buy there', async ({ phone, other }) => {
  const { top, page } = phone
  await other.signIn('13800000004')
  await other.open('pages/apps/find/details/live?id=1')
  await other.sees('25人观看')
  await phone.open('pages/apps/find/details/live?id=1')
  await phone.logIn('13800000001')
  await phone.sees('26人观看')
  await other.sees('26人观看')
  await expect
    .poll(() => page.evaluate(() => document.querySelector('video')?.currentTime))
    .toBeGreaterThan(0)

  await top.getByLabel('聊一聊').fill('<b>好茶</b>')
  await top.getByLabel('聊一聊').press('Enter')
  await other.sees('林小满：<b>好茶</b>')
  await phone.sees('林小满：<b>好茶</b>')
  await top.getByLabel('点赞').tap()
  await other.sees('9861')

  await top.getByLabel('商品', { exact: true }).tap()
  await phone.sees('共 5 件商品')
  await top.getByText('求讲解').nth(2).tap()
  await other.sees(/求讲解 3号商品/)
  await top.getByLabel('商品', { exact: true }).tap()
  await top.getByLabel(/^购买云南/).tap()
  await phone.isAt('pages/product/goods')
  await other.sees('25人观看')
  await page.goBack()
  await other.sees('26人观看')
  await phone.rest()

  await phone.control('endLive', { live: 1 })
  await phone.isAt('pages/page/end_live')
  await phone.sees('直播已结束')
  await phone.tap('返回直播列表')
  await phone.isAt('pages/find')
  await other.sees('返回直播列表')
})

test('who was offline while a broadcast ended hears of it later', async ({ phone }) => {
  const { page } = phone
  await phone.signIn('13800000001')
  await phone.open('pages/apps/find/details/live?id=1')
  await phone.sees('25人观看')
  await phone.rest()
  await page.context().setOffline(true)
  await phone.control('endLive', { live: 1 })
  await phone.rest()
  await phone.isAt('pages/apps/find/details/live')
  await page.context().setOffline(false)
  await phone.isAt('pages/page/end_live')
  // The browser notes whatever found no network.
  phone.errors.splice(0)
})

test('gifts cost coins, everybody sees them, and the ranking tells who gave most', async ({
  phone,
  other,
}) => {
  const { top } = phone
  await phone.signIn('13800000001')
  await phone.open('pages/apps/find/details/live?id=1')
  await phone.rest()
  await top.getByLabel('送礼物').tap()
  await phone.tap('我已知晓')
  await phone.tap('火箭')
  await phone.tap('赠送')
  await phone.sees('Dov币不足')

  const openAmount = async () => {
    await top.getByLabel('送礼物').tap()
    await phone.tap('火箭')
    await top.getByLabel('充值Dov币').tap()
    await phone.tap('输入金额')
  }
  await openAmount()
  await phone.tap('确认')
  await phone.sees('请输入充值金额，最低1元')
  await phone.tap('500元')
  await phone.reload()
  await openAmount()
  await phone.tap('确认')
  await phone.tap('微信')
  await phone.tap('确认付款')
  await phone.sees('支付成功')

  await top.getByLabel('送礼物').tap()
  await expect(top.getByLabel('充值Dov币')).toHaveText('5000')
  await phone.page.route('**/corvex.live/sendGift', route => route.abort(), { times: 1 })
  await phone.tap('赠送')
  await phone.sees('网络不给力')
  await top.getByLabel('送礼物').tap()
  await phone.loseAnswer('/corvex.live/sendGift')
  await phone.tap('赠送')
  await phone.sees('赠送成功')
  await phone.sees('林小满：送出 火箭')
  await top.getByLabel('打赏排行榜').tap()
  await expect(top.locator('li', { hasText: '林小满' }).filter({ hasText: '1000' })).toBeVisible()

  await other.signIn('13800000003')
  await other.open('pages/appshop/zbEarnings/zbEarnings')
  await other.tap('打赏收益')
  await other.sees('火箭 ×1')
  await other.sees('+100.00元')
})

test('a room opens for who knows its password, or once it begins, and a recording has controls', async ({
  phone,
}) => {
  const { top, page } = phone
  await phone.signIn('13800000001')
  await phone.open('pages/find?type=live')
  await phone.tap('小象玩具屋')
  await phone.fill('请输入房间密码', '1111')
  await phone.tap('进入直播')
  await phone.sees('房间密码不正确')
  await phone.fill('请输入房间密码', '2468')
  await phone.tap('进入直播')
  await phone.isAt('pages/apps/find/details/live')
  await phone.sees(/人观看/)
  await top.getByLabel('关闭').tap()
  await phone.tap('确认')
  await phone.isAt('pages/find')

  await phone.open('pages/apps/find/details/live?id=10')
  await phone.sees('直播正在准备中...')
  await phone.rest()
  await phone.control('startLive', { live: 10 })
  await phone.sees(/人观看/)
  await phone.control('endLive', { live: 10 })
  await phone.isAt('pages/page/end_live')
  await phone.tap('返回直播列表')

  await phone.tap('木棉衣橱')
  await phone.isAt('pages/apps/find/details/playback')
  await expect(top.getByLabel('进度')).toHaveAttribute('max', '900')
  await top.getByLabel('进度').fill('600')
  const time = () =>
    page.evaluate(() => document.querySelector<HTMLVideoElement>('.page[data-top] video')!.currentTime)
  await expect.poll(time).toBeGreaterThan(600)
  await top.getByLabel('设置').tap()
  await phone.tap('2倍')
  await expect(top.getByLabel('送礼物')).toHaveCount(0)
})

for (const [what, isStill, button, other] of [
  ['sound', false, '打开声音', '静音'],
  ['film', true, '播放', '暂停'],
] as const)
  test(`a recording whose ${what} waits for a tap takes it from its own button, too`, async ({ phone }) => {
    const { page, top } = phone
    await page.addInitScript(isStill => {
      let isTapped = false
      addEventListener('pointerup', () => (isTapped = true), true)
      const { play } = HTMLMediaElement.prototype
      HTMLMediaElement.prototype.play = async function () {
        if (isTapped || (this.muted && !isStill)) return play.call(this)
        this.pause()
        throw new DOMException('', 'NotAllowedError')
      }
    }, isStill)
    await phone.signIn('13800000001')
    await phone.open('pages/apps/find/details/playback?id=2')
    for (const name of [button, other, button]) await top.getByLabel(name, { exact: true }).tap()
    await expect(top.getByLabel(other, { exact: true })).toBeVisible()
  })

test('a swipe leads on although the film under the finger goes with it', async ({ phone }) => {
  const { top, page } = phone
  await phone.open('pages/find?type=live')
  const film = top.locator('[role=link] video').first()
  await film.waitFor()
  await phone.rest()
  const { x, y } = (await film.boundingBox())!
  await drag(page, { x: x + 40, y: y + 40 }, { x: 300 }, 30)
  await expect(film).toHaveCount(0)
  await expect(top.locator('.van-swipe-item').first()).toBeInViewport({ ratio: 0.99 })
})
