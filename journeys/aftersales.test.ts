import { expect, test } from './app'

const member = '13800000001'
const picture = { name: '图.png', mimeType: 'image/png' }
const pixel =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg=='

test('money comes back once the goods have, and the shop may be overruled', async ({ phone }) => {
  await phone.signIn(member)
  await phone.open('pages/user/order/order?state=3')
  await phone.top.getByText('降噪蓝牙耳机').tap()
  await phone.tap('退款')
  await phone.tap('物流状态')
  await phone.tap('已收到货')
  await phone.tap('退款类型')
  await phone.tap('退货退款')
  await phone.tap('退款原因')
  await phone.tap('质量问题')
  await phone.fill('退款金额不能超过 ￥299.00 元', '300')
  await phone.tap('确认')
  await phone.sees('最多￥299.00')
  await phone.fill('退款金额不能超过 ￥299.00 元', '280')
  await phone.control('answerNext', { path: '/corvex/refund/addApply', code: 0, msg: '暂时不能申请' })
  await phone.tap('确认')
  await phone.sees('暂时不能申请')
  await phone.isAt('pages/user/refund/apply')
  await phone.tap('确认')
  await phone.sees('等待卖家同意')
  await phone.tap('关闭退款')
  await phone.sees('这件商品不能再次申请售后')
  await phone.tap('再想想')
  await phone.sees('等待卖家同意')

  await phone.control('refuseRefund', { reason: '商品已拆封' })
  await phone.reload()
  await phone.sees('商品已拆封')
  await phone.tap('平台介入')
  await phone.sees('等待平台处理')
  await phone.control('judgeRefund')
  await phone.reload()
  await phone.fill('请填写快递单号', '773201')
  await phone.tap('请选择')
  await phone.tap('中通快递')
  await phone.tap('确认退货')
  await phone.sees('中通快递(773201)')
  await phone.control('receiveReturn')
  await phone.reload()
  await phone.sees('退款总金额')
  await phone.page.goBack()
  await phone.isAt('pages/user')
  await phone.tap('售后')
  await phone.sees('退款：￥280.00')
})

test('a buyer fetches the goods from the shop, and says what they were like', async ({ phone }) => {
  await phone.signIn('13800000003')
  await phone.open('pages/user/order/verify')
  for (const [code, answer] of [
    ['530718264905', '这不是您店铺的订单'],
    ['660914273815', '核销成功'],
  ] as const) {
    await phone.tap('扫码核销')
    await phone.page.getByPlaceholder('输入码号').fill(code)
    await phone.tap('确定')
    await phone.sees(answer)
  }
  await phone.sees('核销记录(2个)')

  await phone.signIn(member)
  await phone.sees('您还没有数店')
  await phone.open('pages/user/order/order?state=4')
  await phone.tap('评论订单')
  await phone.top.getByPlaceholder('评价下商品~').fill('颜色很正')
  const album = phone.page.waitForEvent('filechooser')
  await phone.top.getByLabel('添加图片').tap()
  await (await album).setFiles({ ...picture, buffer: Buffer.from(pixel, 'base64') })
  await phone.tap('发布评论')
  await phone.sees('请给店铺评分')
  for (const stars of await phone.top.getByRole('button', { name: '4星' }).all()) await stars.tap()
  await phone.isAt('pages/user/order/comment')
  await phone.tap('发布评论')
  await phone.sees('评论已成功')
  await phone.tap('查看评论')
  await phone.sees('颜色很正')
  await expect(phone.top.locator('article', { hasText: '颜色很正' }).locator('img')).toHaveCount(3)
})
