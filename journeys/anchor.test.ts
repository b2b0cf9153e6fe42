import { expect, test, type Phone } from './app'

/** What the video on a phone shows right now, in a few dots. */
const pictureOn = ({ page }: Phone) =>
  page.evaluate(() => {
    const video = document.querySelector<HTMLVideoElement>('.page[data-top] video')
    if (!video?.videoWidth) return ''
    const canvas = Object.assign(document.createElement('canvas'), { width: 9, height: 16 })
    const pen = canvas.getContext('2d')!
    pen.drawImage(video, 0, 0, 9, 16)
    return pen
      .getImageData(0, 0, 9, 16)
      .data.map(value => value >> 5)
      .join('')
  })

async function seesItMove(phone: Phone) {
  const patience = { timeout: 20_000 }
  await expect.poll(() => pictureOn(phone), patience).not.toBe('')
  const before = await pictureOn(phone)
  await expect.poll(() => pictureOn(phone), patience).not.toBe(before)
}

test('a merchant goes on air, and customers see and hear what the phone does', async ({ phone, other }) => {
  test.slow()
  const { top, page } = phone
  await phone.signIn('13800000003')
  await phone.open('pages/shop/live/live?from=1')
  await phone.tap('直播商品')
  await phone.tap('云南古树普洱茶 熟茶饼 357g 头春料 七年陈')
  await phone.tap('完成')
  await phone.tap('开始直播')
  await phone.seesNo('直播启动中')

  await other.signIn('13800000001')
  await other.open('pages/find?type=live')
  await other.tap('哇~直播间上新啦~')
  await other.isAt('pages/apps/find/details/live')
  await seesItMove(other)
  const heard = () =>
    other.page.evaluate(() => {
      const video = document.querySelector<HTMLVideoElement & { webkitAudioDecodedByteCount?: number }>(
        '.page[data-top] video',
      )
      return video?.webkitAudioDecodedByteCount
    })
  await expect.poll(heard).toBeGreaterThan(0)
  await phone.sees('1人观看')
  await other.top.getByLabel('聊一聊').fill('茶汤真亮')
  await other.top.getByLabel('聊一聊').press('Enter')
  await phone.sees('林小满：茶汤真亮')

  await top.getByLabel('分享').tap()
  await phone.sees('微信朋友圈')
  await phone.seesNo('海报')
  await page.goBack()

  await top.getByLabel('直播商品').tap()
  await phone.tap('添加商品')
  await phone.tap('完成')
  await phone.sees('商品至少选择2件')
  await phone.tap('滇红金芽 蜜香红茶 150g 暖胃好喝')
  await phone.tap('完成')
  await phone.rest()
  await page.goBack()
  await expect(other.top.getByLabel('商品')).toHaveText('2')

  await phone.tap('翻转')
  await seesItMove(other)
  await page.evaluate(() => window.app.open('/pages/shop/info?id=4'))
  await phone.isAt('pages/shop/info')
  await page.goBack()
  await phone.isAt('pages/shop/live/live')
  await seesItMove(other)

  // After a reload the room is still theirs, to go on or to end it.
  await phone.reload()
  await phone.tap('继续直播')
  await phone.seesNo('直播已暂停')
  await phone.seesNo('直播启动中')
  await seesItMove(other)
  await expect(other.top.getByLabel('商品')).toHaveText('2')
  await phone.reload()
  await phone.sees('直播已暂停')

  await top.getByLabel('关闭').first().tap()
  await phone.tap('确认')
  await phone.sees('直播已关闭')
  await expect(page.waitForRequest('**/push/**', { timeout: 1500 })).rejects.toThrow('Timeout')
  await phone.control('answerNext', { path: '/corvex/live/endLive', status: 502 })
  await phone.tap('确定')
  await phone.isAt('pages/page/end_live')
  // Whoever leaves now would leave their viewers before an empty picture.
  await phone.tap('返回直播列表')
  await phone.sees('直播可能还没有关闭')
  await phone.tap('重试')
  await phone.sees('直播已结束')
  await other.isAt('pages/page/end_live')
})

test('what is announced shows customers when it begins, and its merchant the way to begin', async ({
  phone,
  other,
}) => {
  await phone.signIn('13800000003')
  await phone.open('pages/shop/live/live')
  await phone.tap('发布预告')
  await phone.top.getByLabel('直播标题').fill('周末新茶专场')
  await phone.top.getByRole('button', { name: '发布预告' }).tap()
  await phone.sees('请选择预告时间')
  await phone.tap('点击选择预告时间')
  await phone.tap('确认')
  await phone.top.getByRole('button', { name: '发布预告' }).tap()
  await phone.sees('发布预告成功')
  await phone.isAt('pages/index')

  await other.signIn('13800000001')
  await other.open('pages/find?type=live')
  await other.tap('周末新茶专场')
  await other.isAt('pages/shop/live/live')
  await other.sees(/\d 开播/)
  await other.seesNo('开始直播')

  await phone.open('pages/find?type=live')
  await phone.tap('周末新茶专场')
  await phone.tap('开始直播')
  await phone.seesNo('直播启动中')
  await other.isAt('pages/apps/find/details/live')
  await seesItMove(other)
})

test('whoever has no shop is told so', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open('pages/shop/live/live')
  await phone.sees(/开店后才能直播/)
})
