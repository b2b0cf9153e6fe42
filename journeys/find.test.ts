import { expect, test } from './app'

const path = '/corvex/find/user/setFindUser'

test('a post is liked, talked about and its author followed, and no refusal counts', async ({ phone }) => {
  const { page, top } = phone
  await phone.open('pages/find')
  const card = top.getByRole('article').filter({ hasText: '空气炸锅版蒜香大虾' })
  const likes = card.getByRole('button', { name: /点赞/ })
  const talk = card.getByRole('button', { name: '评论' })
  const [count, said] = [Number(await likes.textContent()), Number(await talk.textContent())]

  // Who signs in to join in finds the sheet as they left it.
  await talk.tap()
  await phone.sees(`全部评论（${said}）`)
  await top.getByPlaceholder('有爱评论, 讲点好听的把~').tap()
  await phone.isAt('pages/user/auth/phone')
  await phone.logIn('13800000002')
  await phone.isAt('pages/apps/find/details/details')
  await phone.loseAnswer('/comments/addData')
  await phone.loseAnswer('/comments/getList*')
  await phone.fill('有爱评论, 讲点好听的把~', '虾线要先去掉吗？')
  await phone.tap('发送')
  await phone.sees(/不会重复提交/)
  await phone.tap('发送')
  await phone.sees('评论成功')
  await phone.seesNo(/全部评论/)
  await top.getByRole('button', { name: `评论 ${said + 1}` }).tap()
  await expect(page.getByText('虾线要先去掉吗？')).toHaveCount(1)
  await phone.tap('删除')
  await phone.tap('确定')
  await phone.sees(`全部评论（${said}）`)
  // One step closes the sheet, the next one the page.
  await page.goBack()
  await phone.seesNo(/全部评论/)
  await page.goBack()

  await expect(talk).toHaveText(String(said))
  await phone.control('answerNext', { path, code: 0, msg: '操作太频繁' })
  await likes.tap()
  await phone.sees('操作太频繁')
  await expect(likes).toHaveText(String(count))
  await likes.tap()
  await expect(likes).toHaveText(String(count + 1))
  await card.getByRole('button', { name: '江南小厨' }).tap()
  await expect(card.getByText('取关')).toBeVisible()
  await phone.reload()
  await expect(likes).toHaveText(String(count + 1))
  await expect(card.getByText('取关')).toBeVisible()
})

test('what somebody publishes comes to others once it has been looked at, and goes for good', async ({
  phone,
  other,
}) => {
  const { page, top } = phone
  await phone.signIn('13800000002')
  await phone.open('pages/apps/find/user')
  await phone.tap('立即发布')
  await phone.tap('发布种草')
  await phone.tap('发布种草')
  await phone.sees('至少添加一张图片')
  const picture = { name: '茶.png', mimeType: 'image/png', buffer: await page.screenshot() }
  await phone.choosePictures('添加图片', picture)
  await phone.fill('编辑种草文案~', '第一壶自己泡的茶 <好喝>')
  await phone.tap('发布种草')
  await phone.sees('至少选择一个商品')
  await phone.fill('请输入商品名称', '普洱')
  await phone.tap('搜索')
  await phone.tap('云南古树普洱茶 熟茶饼 357g 头春料 七年陈')
  await phone.tap('完成')
  await phone.reload()
  await phone.loseAnswer('/find/addData')
  const sent = page.waitForRequest('**/find/addData')
  await phone.tap('发布种草')
  await sent
  await phone.loseAnswer('/find/find/getList*')
  await phone.sees(/不会重复提交/)
  // It has arrived, and this comes too late.
  await phone.choosePictures('添加图片', picture)
  await phone.tap('发布种草')
  await phone.sees(/以当时提交的内容为准/)
  await phone.isAt('pages/apps/find/user')
  await phone.sees(/发布中|待审核/)
  await expect(top.getByText('第一壶自己泡的茶<好喝>')).toHaveCount(1)

  await other.open('pages/apps/find/list?search=第一壶')
  await other.sees('没有找到任何动态')
  await phone.control('passTime', { seconds: 60 })
  await other.open('pages/find')
  await other.top.getByText('第一壶自己泡的茶<好喝>').tap()
  await other.isAt('pages/apps/find/details/details')
  await other.sees('第一壶自己泡的茶 <好喝>')

  await phone.open('pages/apps/find/user')
  await phone.tap('删除')
  await phone.tap('确定')
  await phone.sees('你还没有发布任何作品')
  await other.reload()
  await other.sees('内容不存在或尚未发布')
})

test('a video tells how far it is, and another one can be chosen after it got lost', async ({ phone }) => {
  const { page, top } = phone
  const choose = async (film: string | { name: string; mimeType: string; buffer: Buffer }) => {
    const album = page.waitForEvent('filechooser')
    await top.getByLabel('添加视频').tap()
    await (await album).setFiles(film as string)
  }
  await phone.signIn('13800000001')
  await phone.open('pages/apps/find/user/add?type=video')
  await page.route('**/video/upload', route => route.fulfill({ status: 507 }), { times: 1 })
  await choose('sandbox/videos/merchant.mp4')
  await phone.sees('视频点播接口异常')
  for (const [name, mimeType] of [
    ['旧.avi', 'video/x-msvideo'],
    ['假.mp4', 'video/mp4'],
  ] as const) {
    const refusal = page.waitForResponse('**/video/upload')
    await choose({ name, mimeType, buffer: Buffer.from('RIFF') })
    expect((await refusal).status()).toBe(400)
    await phone.sees('视频点播接口异常')
  }
  await choose('sandbox/videos/merchant.mp4')
  await expect(top.getByLabel('更换视频')).toBeVisible()
  await phone.tap('发布短视频')
  await phone.sees('请编辑视频标题~')
  await phone.reload()
  await phone.sees('视频已上传')
  await phone.fill('给视频添加标题，提升曝光率获取更多赞赏~', '收银台的一天')
  await phone.tap('发布短视频')
  await phone.isAt('pages/apps/find/user')
  await phone.sees('收银台的一天')
})

test('whoever is followed on one page is so on the pages below', async ({ phone }) => {
  const { page, top } = phone
  await phone.signIn('13800000001')
  await phone.open('pages/user/follow')
  const row = top.getByRole('link').filter({ hasText: '木棉衣橱' })
  await row.getByRole('heading').tap()
  await phone.isAt('pages/apps/find/user')
  await phone.tap('已关注')
  await page.goBack()
  await expect(row.getByRole('button', { name: '关注' })).toBeVisible()

  await phone.open('pages/find')
  await top.getByText(/空气炸锅版蒜香大虾/).tap()
  await phone.isAt('pages/apps/find/details/details')
  await phone.sees('取关')
  await phone.open('pages/apps/find/list?search=江南小厨')
  await phone.tap('用户')
  await phone.tap('取消')
  await page.goBack()
  await phone.isAt('pages/apps/find/details/details')
  await phone.sees('关注')
})
