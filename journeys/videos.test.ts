import { expect, test, type Phone } from './app'

const current = ({ top }: Phone) => top.locator('[data-current]')
const video = (phone: Phone) => current(phone).locator('video')
const button = (phone: Phone, name: string | RegExp) => current(phone).getByRole('button', { name })
const time = (phone: Phone) => video(phone).evaluate((video: HTMLVideoElement) => video.currentTime)
const plays = (phone: Phone, clip: string) =>
  expect
    .poll(() =>
      video(phone).evaluate(
        ({ src, paused, currentTime }: HTMLVideoElement) => !paused && currentTime > 0 && src,
      ),
    )
    .toContain(`/${clip}.mp4`)

test('a shared video plays without sound until the first touch, and the next ones with it', async ({
  phone,
}) => {
  const { page } = phone
  // Whatever a test asks the page counts as a touch.
  const fetched = page.waitForResponse('**/home.mp4')
  await page.goto('/#/pages/apps/find/details/video?id=604&type=share&invite_code=800002')
  await fetched
  await phone.sees('打开声音')
  await plays(phone, 'home')
  await expect(video(phone)).toHaveJSProperty('muted', true)
  await phone.draw(-300)
  await plays(phone, 'tea')
  await expect(video(phone)).toHaveJSProperty('muted', false)
  await phone.seesNo('打开声音')

  // Guests sign in before they follow, and find the video that they left.
  await button(phone, '关注店铺').tap()
  await phone.isAt('pages/user/auth/phone')
  await phone.logIn('13800000002')
  await phone.isAt('pages/apps/find/details/video')
  await plays(phone, 'tea')
})

test('people follow and buy from a video, and it goes on where they left it', async ({ phone }) => {
  const { page } = phone
  await phone.signIn('13800000002')
  await phone.open('pages/find?type=video')
  await plays(phone, 'tea')
  await phone.draw(-300)
  await plays(phone, 'fruit')

  await phone.control('answerNext', { path: '/corvex/find/user/setFindUser', code: 0, msg: '操作太频繁' })
  await button(phone, '关注店铺').tap()
  await phone.sees('操作太频繁')
  await phone.loseAnswer('/setFindUser')
  await button(phone, '关注店铺').tap()
  await phone.sees('关注线上数仓成功')
  await expect(button(phone, /关注/)).toHaveCount(0)

  await button(phone, '7').tap()
  await expect(phone.top.getByText('全部评论（7）')).toBeInViewport({ ratio: 1 })
  await page.goBack()
  await button(phone, '分享').tap()
  await phone.tap('举报')
  await phone.sees(/^用户ID:\d/)
  await page.goBack()

  // Near its end it would begin again meanwhile.
  const left = await video(phone).evaluate((video: HTMLVideoElement) => (video.currentTime = 1))
  await button(phone, '立即购买').first().tap()
  await phone.isAt('pages/product/goods')
  await page.goBack()
  await plays(phone, 'fruit')
  expect(await time(phone)).toBeGreaterThan(left)

  const blocked = /(wear|home)\.mp4/
  await page.route(blocked, route => route.abort())
  const next = page.waitForEvent('requestfailed', request => request.url().endsWith('/home.mp4'))
  await phone.reload()
  await plays(phone, 'tea')
  await phone.draw(-300)
  await plays(phone, 'fruit')
  await expect(button(phone, /关注/)).toHaveCount(0)
  await phone.draw(-300)
  await phone.sees('视频暂时无法播放')
  const again = page.waitForRequest('**/wear.mp4')
  await button(phone, '重试').tap()
  await Promise.all([again, next])
  await page.unroute(blocked)
  await plays(phone, 'wear')
  // The next one got lost before anybody saw it.
  await phone.draw(-300)
  await plays(phone, 'home')
  // One step leaves the videos where nothing else was looked at before.
  await page.goBack()
  await expect(page.locator('.page[data-top] video')).toHaveCount(0)
})

test('whoever draws other videos finds them playing, though one was paused', async ({ phone }) => {
  await phone.open('pages/find?type=video')
  await plays(phone, 'tea')
  await phone.rest()
  await phone.page.touchscreen.tap(195, 300)
  await expect(video(phone)).toHaveJSProperty('paused', true)
  await phone.draw(300)
  await expect(video(phone)).toHaveJSProperty('paused', false)
})
