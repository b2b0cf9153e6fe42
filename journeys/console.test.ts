import { expect, test, type Phone } from './app'

const figure = ({ top }: Phone, name: string) => top.locator('.figure', { hasText: name }).last().locator('b')
const amount = async (phone: Phone, name: string) => {
  await phone.rest()
  return Math.round(Number(await figure(phone, name).textContent()) * 100)
}

test('what a customer pays with vouchers shows everywhere with the same amount, and is withdrawn', async ({
  phone,
  other,
}) => {
  await phone.signIn('13800000003')
  await phone.open('pages/shopsys/aishops/index')
  const [cash, vouchers] = [await amount(phone, '现金收款'), await amount(phone, '消费券收款')]

  await other.signIn('13800000001')
  await other.open('pages/paymentWechat?shopId=4')
  for (const name of '23.5') await other.top.getByRole('button', { name, exact: true }).tap()
  await other.tap('消费券抵扣：￥23.5')
  await other.tap('付款')
  for (const name of '123456')
    await other.top.getByRole('dialog').getByRole('button', { name, exact: true }).tap()
  await other.isAt('pages/paymentJieGuo')
  // Nobody has touched the phone behind the counter.
  const taken = ((vouchers + 2350) / 100).toFixed(2)
  await expect(figure(phone, '消费券收款')).toHaveText(taken)

  // What the other code has taken never stands here.
  await phone.tap('赠品码收款')
  await phone.seesNo('消费券收款')
  await phone.tap('红包码收款')
  await expect(figure(phone, '消费券收款')).toHaveText(taken)
  expect(await amount(phone, '现金收款')).toBe(cash)

  await phone.tap('账本')
  const newest = phone.top.locator('article').first()
  await expect(newest).toContainText('订单金额：￥23.50')
  await expect(newest).toContainText('消费券抵扣：￥23.50')
  await expect(newest).toContainText('结算金额：￥23.50')
  const ever = await amount(phone, '总营业额')
  await phone.tap('请选择日期')
  await phone.tap('昨日')
  await phone.tap('确认')
  await expect(newest).not.toContainText('￥23.50')
  expect(await amount(phone, '总营业额')).toBeLessThan(ever)
  await phone.tap('重置')
  await expect(newest).toContainText('￥23.50')

  await phone.open('pages/user/setting/bindPay')
  await phone.tap('支付宝')
  await phone.page.getByPlaceholder('请填写支付宝账号').fill('13800000003')
  await phone.page.getByPlaceholder('请填写支付宝已认证姓名').fill('顾山')
  await phone.page.getByPlaceholder('请填写支付宝绑定手机号').fill('13800000003')
  await phone.tap('确认')
  await phone.open('pages/shanghu/hongbao')
  await phone.rest()
  const left = Number(await phone.top.locator('section p').nth(1).textContent())
  await phone.tap('提现')
  await phone.fill('提现金额', '23.5')
  await phone.top.getByRole('button', { name: '提现' }).tap()
  await phone.tap('查看提现列表')
  await phone.sees('申请中')
  await phone.sees('提现金额：￥23.50')
  await phone.sees((left - 23.5).toFixed(2))
})

test('what the owner saves is what customers see, also after a reload in the middle', async ({ phone }) => {
  await phone.signIn('13800000003')
  await phone.open('pages/shopsys/aishops/index')
  await phone.tap('店铺设置')
  await phone.tap('免费券打折比例:')
  await phone.isAt('pages/shopsys/aishops/lvmanagePercent')
  await phone.top.getByRole('radio').nth(1).tap()
  await phone.tap('确认')
  await phone.isAt('pages/shopsys/aishops/formsett')
  await phone.sees('5%')
  await phone.rest()
  // That counts at once: nothing would get lost.
  await phone.page.goBack()
  await phone.tap('店铺设置')
  await phone.sees('5%')
  await phone.top.getByLabel('店铺描述').fill('今年的春茶到了')
  await phone.tap('打折比例：')
  await phone.isAt('pages/shopsys/aishops/managePercent')
  // The form below is asleep now, and its record comes later than the choice.
  await phone.reload()
  await phone.top.getByRole('radio').nth(1).tap()
  await phone.tap('确认')
  await phone.isAt('pages/shopsys/aishops/formsett')
  await phone.sees('9折')
  await expect(phone.top.getByLabel('店铺描述')).toHaveValue('今年的春茶到了')
  await phone.top.getByLabel('在地图上选择位置').tap()
  await phone.rest()
  await phone.page.frameLocator('iframe').getByText('选择这里').tap()
  await phone.isAt('pages/shopsys/aishops/formsett')
  const address = phone.top.getByPlaceholder('请输入详细地址')
  await expect(address).not.toHaveValue('金水区商务内环路16号')
  const place = await address.inputValue()
  await phone.control('answerNext', { path: '/Manage/setting', status: 500, times: 1 })
  await phone.tap('提交')
  await phone.sees(/请稍后再试/)
  await phone.tap('提交')
  await phone.isAt('pages/shopsys/aishops/index')

  await phone.open('pages/paymentWechat?shopId=4')
  await phone.sees('50%')
  await phone.open('pages/tuandian/detail?shop_id=4')
  await phone.sees('今年的春茶到了')
  await phone.sees(place)
})

test('two phones change the same store, and both changes stay', async ({ phone, other }) => {
  const photos = phone.top.getByLabel('删除图片')
  for (const { signIn } of [phone, other]) await signIn('13800000003')
  await phone.open('pages/shopsys/aishops/index')
  await phone.tap('店铺设置')
  const words = phone.top.getByLabel('店铺描述')
  await words.fill('今年的春茶到了')
  const before = await photos.count()

  await other.open('pages/shopsys/aishops/formsett')
  await other.top.getByLabel('删除图片').first().tap()
  await other.tap('提交')
  await other.sees('保存成功')

  await phone.reload()
  await expect(photos).toHaveCount(before - 1)
  await phone.page.goBack()
  await phone.tap('取消')
  await phone.tap('提交')
  await phone.isAt('pages/shopsys/aishops/index')
  await phone.tap('店铺设置')
  await expect(words).toHaveValue('今年的春茶到了')
  await expect(photos).toHaveCount(before - 1)
})

test('goods stand on the shelf once, whatever gets lost, and in the store once they were looked at', async ({
  phone,
  other,
}) => {
  const { page, top } = phone
  const rows = top.locator('article', { hasText: '明前龙井' })
  await phone.signIn('13800000003')
  await phone.open('pages/shanghu/goodsList')
  await top.getByLabel('添加商品').tap()
  await phone.isAt('pages/shanghu/editGoods')
  await phone.tap('保存')
  await phone.sees('请输入商品名称')
  await phone.fill('请输入商品名称', '明前龙井')
  const album = page.waitForEvent('filechooser')
  await top.getByLabel('添加图片').tap()
  await (await album).setFiles('sandbox/papers/licence.jpg')
  await phone.reload()
  await expect(top.getByLabel('删除图片')).toBeVisible()
  await phone.loseAnswer('/Manage/addGoods')
  // The shelf has to come anew, and whoever sees the form that long taps again.
  await page.route(/GoodsShelf/, route => void setTimeout(() => route.continue(), 3000), { times: 1 })
  await phone.tap('保存')
  await phone.sees(/成功/)
  await page.waitForTimeout(1000)
  await top.getByText('保存', { exact: true }).tap({ force: true })
  await phone.isAt('pages/shanghu/goodsList')
  await expect(rows).toHaveCount(1)
  await expect(rows).toContainText('待审核')

  // What another phone has changed meanwhile stays.
  await other.signIn('13800000003')
  await other.open('pages/shanghu/goodsList')
  for (const [each, field, text] of [
    [other, '请输入商品零售价', '88'],
    [phone, '示例:30ml', '250g'],
  ] as const) {
    await each.top.getByLabel('管理明前龙井').tap()
    await each.tap('编辑商品')
    await each.fill(field, text)
    await expect(each.top.getByPlaceholder('请输入商品零售价')).toHaveValue('88')
    await each.tap('保存')
    await each.isAt('pages/shanghu/goodsList')
  }
  await expect(rows).toContainText('250g')
  await expect(rows).toHaveCount(1)
  // Nor can it be undone where nobody knows of it.
  await page.route(/Manage.goodsList/, route => route.abort(), { times: 1 })
  await top.getByLabel('管理明前龙井').tap()
  await phone.tap('编辑商品')
  await phone.sees('网络不给力')
  await phone.isAt('pages/shanghu/goodsList')

  await phone.control('reviewStoreGoods', {})
  await phone.open('pages/tuandian/detail?shop_id=4')
  await phone.sees('明前龙井')
  await phone.page.goBack()
  await phone.tap('展示中')
  await top.getByLabel('管理明前龙井').tap()
  await phone.loseAnswer('/Manage/deleteGoods')
  await phone.tap('删除商品')
  await phone.sees('删除成功')
  await expect(rows).toHaveCount(0)
})

test('goods of which nobody heard whether they arrived keep their last price, and other sizes stand beside them', async ({
  phone,
}) => {
  const { page, top } = phone
  const rows = top.locator('article', { hasText: '明前龙井' })
  const price = top.getByPlaceholder('请输入商品零售价')
  /** The server has it, but neither its answer nor the shelf tells. */
  async function addUnheard(size: string) {
    await top.getByLabel('添加商品').tap()
    await phone.isAt('pages/shanghu/editGoods')
    await phone.fill('请输入商品名称', '明前龙井')
    await phone.fill('示例:30ml', size)
    await price.fill('80')
    await phone.choosePictures('添加图片', 'sandbox/papers/licence.jpg')
    await phone.loseAnswer('/Manage/addGoods')
    const sent = page.waitForRequest(/Manage.addGoods/)
    await phone.tap('保存')
    await sent
    await page.route(/Manage.goodsList/, route => route.abort(), { times: 1 })
    await phone.sees('网络不给力，请重试，不会重复提交')
  }
  await phone.signIn('13800000003')
  await phone.open('pages/shanghu/goodsList')
  await addUnheard('250g')
  await phone.rest()
  await page.goBack()
  await expect(rows).toHaveCount(1)

  await addUnheard('500g')
  await price.fill('150')
  await phone.tap('保存')
  await expect(rows).toHaveText([/500g/, /250g/])
  for (const [index, asked] of ['150', '80'].entries()) {
    await top.getByLabel('管理明前龙井').nth(index).tap()
    await phone.tap('编辑商品')
    await expect(price).toHaveValue(asked)
    await phone.rest()
    await page.goBack()
  }
})
