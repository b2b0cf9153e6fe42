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

  // What the other code has taken never stands here.
  await phone.tap('赠品码收款')
  await phone.seesNo('消费券收款')
  await phone.tap('红包码收款')
  await expect(figure(phone, '消费券收款')).toHaveText(((vouchers + 2350) / 100).toFixed(2))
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
  await phone.tap('提交')
  await phone.isAt('pages/shopsys/aishops/index')

  await phone.open('pages/paymentWechat?shopId=4')
  await phone.sees('50%')
  await phone.open('pages/tuandian/detail?shop_id=4')
  await phone.sees('今年的春茶到了')
})
