import { expect, test } from './app'

const form = 'pages/user/address/addressManage'
const book = 'pages/user/address/address'

test('keeps an address book', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open(book)
  await phone.tap('添加收货地址')
  await phone.isAt(form)
  await phone.tap('保存')
  await phone.sees('请填写收货人姓名')

  await phone.fill('姓名', '苏念')
  await phone.fill('手机号码', '12000000000')
  await phone.tap('所在地')
  for (const region of ['海南省', '文昌市']) await phone.tap(region)
  await phone.fill('请填写详细街道及小区信息~', '文清')
  await phone.tap('文清小区 文清路28号')
  await phone.tap('保存')
  await phone.sees('手机号码不正确')

  await phone.fill('手机号码', '13700000000')
  await phone.tap('保存')
  await phone.isAt(book)
  await phone.sees('海南省 文昌市 文清路28号文清小区')

  const row = (text: string) => phone.top.locator('.van-swipe-cell').filter({ hasText: text })
  await phone.tap('苏念')
  await phone.sees('默认地址修改成功')
  await expect(row('默认')).toContainText('苏念')

  await phone.swipe('苏念', -200)
  await row('苏念').getByText('删除').tap()
  await phone.seesNo('苏念')
  await phone.page.reload()
  await phone.sees('林建国')
  await phone.seesNo('苏念')
})
