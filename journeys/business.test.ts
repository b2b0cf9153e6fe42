import { test } from './app'

test('software for merchants brings quotas, and each of them makes somebody a member', async ({
  phone,
  other,
}) => {
  await phone.signIn('13800000001')
  await phone.open('pages/shangwu/index')
  await phone.tap('C类软件')
  await phone.tap('我要购买')
  await phone.sees('请先勾选C类软件相关协议')
  await phone.top.getByRole('checkbox').tap()
  await phone.tap('我要购买')
  await phone.sees('请先选择地区')
  await phone.tap('确定')
  await phone.tap('请选择地区')
  for (const place of ['浙江省', '杭州市', '西湖区']) await phone.tap(place)
  await phone.reload()
  await phone.sees('浙江省杭州市西湖区')
  await phone.tap('我要购买')
  await phone.tap('支付宝')
  await phone.tap('取消付款')
  await phone.sees('支付失败')
  await phone.tap('确定')

  // The server hears of the money late: whoever pays again pays for the same order.
  await phone.control('delayNotices', { seconds: 600 })
  await phone.tap('我要购买')
  await phone.tap('微信')
  await phone.tap('确认付款')
  await phone.sees('支付成功')
  await phone.tap('我要购买')
  await phone.sees('支付结果确认中，请稍候')
  await phone.control('passTime', { seconds: 600 })
  await phone.tap('开通成功')
  await phone.isAt('pages/shangwu/index')

  await phone.tap('我的')
  await phone.sees('DovenaC类软件')
  await phone.tap('转让激活')
  await phone.sees('27')
  const activate = async (mobile: string, { fill, tap } = phone) => {
    await fill('请输入社区用户手机号', mobile)
    await tap('确定')
  }
  await other.signIn('13800000001')
  await other.open('pages/user/fuwu/addshushang')
  await other.tap('激活')
  await activate('13800000002', other)
  await other.sees('激活成功')
  // What another phone has spent is no success of this one.
  await phone.tap('激活')
  await activate('13000000000')
  await phone.sees('没有找到该手机号的用户')
  await phone.loseAnswer('/corvex/user/activationUser')
  await activate('13800000004')
  await phone.sees('激活成功')
  await phone.sees('陈大海')
  await phone.sees('25')
  await phone.tap('激活')
  await activate('13800000004')
  await phone.sees('该用户已经是数商VIP，无需激活')
})

test('quotas are for those who have the software, and a batch that was bought shows at once', async ({
  phone,
}) => {
  await phone.signIn('13800000004')
  await phone.open('pages/index')
  await phone.open('pages/user/fuwu/addshushang')
  await phone.sees('请先购买数店软件，享受数店服务商权益')
  await phone.tap('取消')
  await phone.isAt('pages/index')

  await phone.signIn('13800000001')
  await phone.sees('林小满')
  await phone.open('pages/user/fuwu/addshushang')
  await phone.tap('购买数商名额')
  await phone.tap('确认')
  await phone.tap('支付宝')
  await phone.tap('确认付款')
  await phone.isAt('pages/article/details')
  await phone.page.goBack()
  await phone.sees('52')
  await phone.tap('购买记录')
  await phone.sees('2500.00')
})
