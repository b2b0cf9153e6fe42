import { expect, test, type Phone } from './app'

const form = 'pages/user/address/addressManage'
const book = 'pages/user/address/address'
const checkout = 'pages/user/order/addorder'

async function fillIn(phone: Phone, name: string, mobile: string, ...regions: string[]) {
  await phone.fill('姓名', name)
  await phone.fill('手机号码', mobile)
  await phone.tap('所在地')
  for (const region of regions) await phone.tap(region)
}

test('keeps an address book', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open(book)
  await phone.tap('添加收货地址')
  await phone.isAt(form)
  await phone.tap('保存')
  await phone.sees('请填写收货人姓名')

  await fillIn(phone, '苏念', '12000000000', '海南省', '文昌市')
  const street = phone.top.getByPlaceholder('请填写详细街道及小区信息~')
  await street.fill('文清路28号'.repeat(12))
  await expect.poll(() => street.evaluate(field => field.scrollHeight - field.clientHeight)).toBe(0)
  await street.fill('文清')
  await phone.tap('文清小区 文清路28号')
  await phone.tap('保存')
  await phone.sees('手机号码不正确')

  await phone.fill('手机号码', '13700000000')
  await phone.reload()
  await phone.loseAnswer('/address/address')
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
  await phone.reload()
  await phone.sees('林建国')
  await phone.seesNo('苏念')
})

test('what another phone has corrected in the book stays, whatever an open list says', async ({
  phone,
  other,
}) => {
  for (const each of [phone, other]) {
    await each.signIn('13800000001')
    await each.open(book)
    await each.sees('林建国')
  }
  const street = '请填写详细街道及小区信息~'
  const correct = async (text: string) => {
    await other.top.getByLabel('编辑地址').last().tap()
    await other.fill(street, text)
    await other.tap('保存')
    await other.sees(text)
  }
  await correct('梅园路8号')
  await phone.top.getByText('林建国').tap()
  await phone.sees('默认地址修改成功')
  await phone.sees(/梅园路8号/)

  await correct('梅园路9号')
  await phone.top.getByLabel('编辑地址').last().tap()
  await expect(phone.top.getByPlaceholder(street)).toHaveValue('梅园路9号')
  await phone.page.goBack()
  await phone.sees(/梅园路9号/)
})

test('an order goes to the address that was changed on the way there', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open('pages/user/order/order?state=1')
  await phone.tap('修改地址')
  // Who turns back has chosen nothing.
  await phone.top.getByLabel('编辑地址').last().tap()
  await phone.isAt(form)
  await phone.page.goBack()
  await phone.isAt(book)
  await phone.top.getByLabel('编辑地址').last().tap()
  await phone.fill('请填写详细街道及小区信息~', '梅园路8号')
  await phone.reload()
  await phone.loseAnswer('/order/editOrderAddress')
  await phone.tap('保存')
  await phone.isAt('pages/user/order/order')
  await phone.sees('地址修改成功')
  await phone.top.getByText('真无线蓝牙耳机').tap()
  await phone.sees(/梅园路8号/)
  await phone.page.goBack()

  await phone.tap('修改地址')
  await phone.tap('添加收货地址')
  await fillIn(phone, '苏念', '13700000000', '上海', '上海市', '徐汇区')
  await phone.fill('请填写详细街道及小区信息~', '武康路1号')
  // Some servers say no more than that it was saved.
  await phone.control('answerNext', { path: '/corvex/address/address', code: 1, msg: '' })
  await phone.tap('保存')
  await phone.sees('请点选要使用的收货地址')
  await phone.isAt(book)
})

test('a checkout takes the address that was made or picked for it, also after a reload', async ({
  phone,
}) => {
  await phone.signIn('13800000002')
  const data = JSON.stringify([{ goods_id: 1, number: 1, sku_id: 101 }])
  await phone.open(`${checkout}?data=${encodeURIComponent(data)}`)

  await phone.tap('点击此处填写收货地址')
  await phone.isAt(form)
  await phone.reload()
  await fillIn(phone, '苏念', '+86 137-0000-0000', '上海', '上海市', '徐汇区')
  await phone.fill('请填写详细街道及小区信息~', '武康路1号')
  await phone.tap('保存')
  await phone.isAt(checkout)
  await phone.sees('上海 上海市 徐汇区 武康路1号')

  await phone.tap('上海 上海市 徐汇区 武康路1号')
  await phone.tap('添加收货地址')
  await fillIn(phone, '周子墨', '13700000001', '北京', '北京市', '东城区')
  await phone.fill('请填写详细街道及小区信息~', '灯市口2号')
  await phone.tap('保存')
  await phone.isAt(book)
  await phone.reload()
  await phone.tap('周子墨')
  await phone.sees('北京 北京市 东城区 灯市口2号')
  await phone.reload()
  await phone.tap('北京 北京市 东城区 灯市口2号')
  await phone.top.getByLabel('编辑地址').first().tap()
  await phone.isAt(form)
  // Whoever reads along in the address bar learns no street, and a link to the form finds it all the same.
  await expect(phone.page).toHaveURL(/addressManage\?type=edit&id=\d+$/)
  await phone.page.evaluate(() => window.app.open(location.hash.slice(1)))
  await expect(phone.top.getByPlaceholder('姓名')).toHaveValue('周子墨')
  await phone.page.goBack()
  await phone.fill('请填写详细街道及小区信息~', '灯市口8号')
  await phone.tap('保存')
  await phone.isAt(book)
  await phone.page.goBack()
  await phone.sees('北京 北京市 东城区 灯市口8号')
})
