import { expect, test, type Phone } from './app'

const search = 'pages/page/search'
const list = 'pages/product/list'

/** The goods in sight, by the beginning of their titles. */
const titles = (phone: Phone) => phone.top.locator('li > [role=link] h3')

test('typing leads to goods, and from there back to the words', async ({ phone }) => {
  const { page, top } = phone
  const asked: string[] = []
  page.on('request', request => request.url().includes('/common/search?') && asked.push(request.url()))
  await phone.open('pages/index')
  await phone.open(search)
  const field = top.getByPlaceholder('搜索 商品、类目')
  await expect(field).toBeFocused()
  await page.keyboard.type('蓝牙耳', { delay: 30 })
  await phone.tap('降噪蓝牙耳机')
  expect(asked).toHaveLength(1)
  await phone.isAt(list)
  await expect(titles(phone)).toContainText(['降噪蓝牙耳机 头戴式'])

  await phone.reload()
  await phone.tap('降噪蓝牙耳机')
  await phone.isAt(search)
  await expect(field).toBeFocused()
  await expect(field).toHaveValue('降噪蓝牙耳机')
  await field.fill('积')
  await phone.tap('儿童玩具类目')
  await phone.sees('类目:儿童玩具')

  await page.goBack()
  await phone.reload()
  await expect(top.locator('.chip')).toHaveText(['儿童玩具', '降噪蓝牙耳机'])
  await phone.tap('降噪蓝牙耳机')
  await phone.isAt(list)
  await page.goBack()
  await expect(top.locator('.chip')).toHaveText(['降噪蓝牙耳机', '儿童玩具'])
  await top.getByLabel('清空历史搜索').tap()
  await phone.tap('确定')
  await phone.seesNo('历史搜索')
})

test('an empty search takes the word that was suggested, or asks for one', async ({ phone }) => {
  await phone.open(search)
  await phone.page.keyboard.press('Enter')
  await phone.sees('请输入内容。')
  await phone.open(`${search}?keywords=普洱茶&type=groups`)
  await phone.page.keyboard.press('Enter')
  await phone.isAt(list)
  await phone.sees('2人拼团')
})

test('goods are sorted and narrowed down; late answers and failures do no harm', async ({ phone }) => {
  const { top } = phone
  await phone.open(`${list}?data=${encodeURIComponent('{"category_id":13,"category_name":"数码家电"}')}`)
  await phone.sees('类目:数码家电')
  const cheap = await titles(phone).first().innerText()

  await phone.control('answerNext', { path: '/corvex/product/lists', delay: 700 })
  await top.getByRole('tab', { name: '价格' }).tap()
  await top.getByRole('tab', { name: '价格' }).tap()
  await phone.rest()
  await expect(titles(phone).first()).toHaveText(cheap)

  await phone.control('answerNext', { path: '/corvex/product/lists', status: 500 })
  await top.getByRole('tab', { name: '销量' }).tap()
  await phone.sees('服务器开小差了')
  await expect(titles(phone)).toHaveCount(0)
  await phone.tap('重试')
  await expect(titles(phone)).not.toHaveCount(0)

  await phone.tap('筛选')
  await phone.tap('声隅')
  await phone.tap('防水')
  await phone.tap('IPX5')
  await phone.tap('确定')
  await expect(titles(phone)).toHaveText([/真无线蓝牙耳机/])

  await phone.tap('筛选')
  await phone.fill('最低价', '1')
  await phone.fill('最高价', '2')
  await phone.tap('确定')
  await phone.sees('没找到与“数码家电"相关的宝贝')
  await phone.sees('猜你喜欢')
  await phone.tap('清除筛选')
  await phone.seesNo('猜你喜欢')
  await expect(titles(phone).first()).toBeVisible()
})

test('categories lead to their goods, and the field above them suggests searches', async ({ phone }) => {
  const { page, top } = phone
  await page.clock.install()
  await phone.open('pages/category')
  await top.getByRole('tab', { name: '母婴玩具' }).tap()
  await phone.tap('儿童玩具')
  await phone.isAt(list)
  await phone.sees('类目:儿童玩具')
  await page.goBack()

  await phone.isAt('pages/category')
  await phone.rest()
  // The words take turns, so time stands still for the tap.
  await page.clock.pauseAt(Date.now() + 1000)
  const words = top.locator('header').getByText(/./)
  while ((await words.last().innerText()) !== '普洱茶') await page.clock.runFor(1000)
  await words.last().locator('..').tap()
  await page.clock.resume()
  await phone.isAt(search)
  await expect(top.getByPlaceholder('普洱茶')).toBeFocused()
  await page.keyboard.press('Enter')
  await phone.isAt(list)
  await expect(titles(phone).first()).toContainText('普洱')
})

test('the field above goods that a link has opened leads to a search', async ({ phone }) => {
  await phone.open(`${list}?search=普洱茶&type=groups`)
  await phone.tap('普洱茶')
  await phone.isAt(search)
  await expect(phone.top.getByRole('searchbox')).toBeFocused()
  await expect(phone.top.getByRole('searchbox')).toHaveValue('普洱茶')
  await phone.page.goBack()
  await phone.isAt(list)
})
