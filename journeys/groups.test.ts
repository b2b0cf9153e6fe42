import { test, type Phone } from './app'

/** From the picker to the order, paid for with money. */
async function buy(phone: Phone, button: string) {
  await phone.tap('01豆沙')
  await phone.tap(button)
  await phone.isAt('pages/apps/groups/order/confirm')
  await phone.top.getByRole('checkbox', { name: '代金券抵扣' }).tap()
  await phone.tap('提交订单')
  await phone.tap('微信支付')
  await phone.tap('确认支付')
  await phone.tap('确认付款')
  await phone.sees('Dovena红包:')
  await phone.page.goBack()
  await phone.isAt('pages/user/order/details')
}

test('a friend joins by the link to the team, and both wait for their parcels', async ({ phone, other }) => {
  await phone.signIn('13800000001')
  await phone.open('pages/apps/groups/goods?id=902')
  await phone.tap('2人成团')
  await phone.tap('发起拼团')
  await phone.sees('请选择完成规格')
  await buy(phone, '发起拼团')
  await phone.sees('拼团中')
  await phone.tap('拼团详情')
  await phone.sees('邀请1位好有，团满可拼团成功')
  await phone.tap('邀请好友拼团')
  await phone.page.context().grantPermissions(['clipboard-read'])
  await phone.tap('链接')
  await phone.sees('复制成功')
  const link = await phone.page.evaluate(() => navigator.clipboard.readText())

  await other.signIn('13800000004')
  await other.page.goto(link)
  await other.sees('你正在参与林小满拼团')
  await other.tap('2人成团')
  await buy(other, '参与 林小满 的拼团')
  await other.sees('待发货')

  await phone.open('pages/apps/groups/order/order?state=3')
  await phone.sees('丝绒哑光口红 显白不拔干 日常通勤色')
  await phone.control('ship')
})
