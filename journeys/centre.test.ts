import { expect, test, type Phone } from './app'

const figure = ({ top }: Phone, name: string) => top.locator('.figure', { hasText: name })
const number = (phone: Phone, name: string) => figure(phone, name).locator('b')

test('a sale at the counter shows in the figures, and earns a dividend that comes day by day', async ({
  phone,
  other,
}) => {
  await phone.signIn('13800000003')
  await phone.open('pages/user/newstorecenter/index')
  await phone.rest()
  const orders = Number(await number(phone, '今日订单').textContent())

  await other.signIn('13800000001')
  await other.open('pages/paymentWechat?shopId=4')
  for (const name of '40') await other.top.getByRole('button', { name, exact: true }).tap()
  await other.tap('消费券抵扣：￥40')
  await other.tap('付款')
  for (const name of '123456')
    await other.top.getByRole('dialog').getByRole('button', { name, exact: true }).tap()
  await other.isAt('pages/paymentJieGuo')

  await figure(phone, '今日订单').tap()
  await expect(phone.top.locator('article')).toHaveCount(orders + 1)
  await expect(phone.top.locator('article').first()).toContainText('订单金额：￥40.00')
  await phone.page.goBack()
  await expect(number(phone, '今日订单')).toHaveText(String(orders + 1))

  await phone.tap('共享分红>>')
  const newest = phone.top.locator('article').first()
  await expect(newest).toContainText('待分红')
  await expect(newest).toContainText('￥1.20')
  await phone.control('passTime', { days: 1 })
  await phone.tap('已分红')
  await expect(phone.top.locator('article', { hasText: '+0.40' }).first()).toContainText('备注：共享分红')
  await phone.tap('收入')
  await expect(newest).toContainText('分红中')
  await newest.tap()
  await phone.isAt('pages/user/newstorecenter/platbonusdetail')
  await phone.sees('订单金额：￥40.00')
  await phone.sees('+0.40')
})

test('a message to all partners keeps its words until the server has it, and stands in their chats once approved', async ({
  phone,
  other,
}) => {
  const words = '春茶到店，老朋友来喝一杯'
  await phone.signIn('13800000003')
  await phone.open('pages/user/newstorecenter/groupsendLogs')
  await phone.tap('新增群发消息')
  await phone.tap('提交审核')
  await phone.sees('请输入群发内容')
  await phone.fill('请输入群发内容', words)
  await phone.control('answerNext', { path: '/digital_store/applyChatMsg', status: 500, times: 1 })
  await phone.tap('提交审核')
  await phone.sees(/请重试/)
  await expect(phone.top.getByPlaceholder('请输入群发内容')).toHaveValue(words)
  await phone.loseAnswer('/digital_store/applyChatMsg')
  await phone.tap('提交审核')
  await phone.sees('申请成功')
  await expect(phone.top.locator('article', { hasText: words })).toHaveCount(1)

  await phone.control('reviewGroupMessage', {})
  await phone.tap('已发送')
  await phone.sees('审核通过')
  await other.signIn('13800000001')
  await other.open('pages/notice/chat?shop_id=3&status=1')
  await other.sees(words)
})

test('whoever registers with a merchant’s invitation is a partner, and comes in afterwards', async ({
  phone,
  other,
}) => {
  await phone.signIn('13800000003')
  await phone.open('pages/shopsys/aishops/invite')
  await phone.tap('分享好友')
  await phone.sees('充话费，加油先领10000元红包，红包便宜抵扣现金。')

  await other.open('pages/shopsys/aishops/sinvitereg?invite_code=800003')
  await other.tap('获取验证码')
  await other.sees('请先输入手机号')
  await other.fill('请输入11位手机号码', '13912340000')
  await other.tap('获取验证码')
  await other.sees('验证码发送成功')
  await other.fill('请输入验证码', await other.codeFor('13912340000'))
  await other.tap('填写完成，前往领红包')
  await other.isAt('pages/index')

  await phone.open('pages/user/newstorecenter/todayfans')
  await phone.sees('用户0000')
})

test('a merchant sees the store partners of one city, and is asked once before another one takes its place', async ({
  phone,
}) => {
  const question = '是否切换到当前城市郑州市'
  const page = 'pages/user/newstorecenter/shoppartner'
  await phone.signIn('13800000003')
  await phone.open(page)
  await phone.tap('郑州市')
  await phone.fill('城市名称', '杭州')
  await phone.tap('杭州市')
  await phone.isAt(page)
  await phone.sees('这里还没有数店合伙人')
  await phone.seesNo(question)

  await phone.reload()
  await phone.sees(question)
  await phone.tap('取消')
  await phone.tap('杭州市')
  await phone.isAt('pages/tuandian/addressList')
  await phone.rest()
  await phone.page.goBack()
  await phone.isAt(page)
  await phone.rest()
  await phone.seesNo(question)
  await phone.reload()
  await phone.tap('确定')
  await phone.sees('椰林鸡火锅')
})
