import { expect, test, type Phone } from './app'

test('a merchant gets what has waited for an account, changes the number, and signs out', async ({
  phone,
}) => {
  const { top } = phone
  const fresh = '13900007777'
  await phone.signIn('13800000003')
  await phone.open('pages/user/setting/setting')
  await phone.tap('绑定收款账号(接收平台消费自动现金补贴)')
  await phone.tap('支付宝')
  await phone.fill('请填写支付宝账号', 'gu@example.com')
  await phone.fill('请填写支付宝已认证姓名', '顾长河')
  await phone.fill('请填写支付宝绑定手机号', '12800000003')
  await phone.tap('确认')
  await phone.sees('请填写正确手机号')
  await phone.fill('请填写支付宝绑定手机号', '13800000003')
  await phone.tap('确认')
  await phone.sees('补贴已打款')
  await phone.sees('您有一笔现金已打款至支付宝余额')
  await top.getByLabel('关闭').tap()
  await phone.sees('您已开通补贴收款')
  await phone.page.goBack()

  await phone.tap('账户与安全')
  await phone.tap('账户注销')
  await phone.tap('确认注销')
  await phone.sees('您名下还有店铺，请先联系客服关店')
  await phone.tap('知道了')
  const secondTab = await phone.page.context().newPage()
  await secondTab.goto('/')
  const reached = () => phone.control('sendFrame', { user: 3, frame: { type: 'order' } })
  await expect.poll(reached).toEqual({ reached: 2 })
  await phone.tap('手机号')
  await phone.fill('请输入手机验证码', '888888')
  await phone.tap('下一步')
  await phone.fill('请输入新手机号', '13800000001')
  await phone.fill('请输入手机验证码', '888888')
  await phone.tap('确认绑定')
  await phone.sees('该手机号已绑定其他账号')
  // The login that has proven the number is gone, and the gateway still knows this one, in both tabs.
  expect(await reached()).toEqual({ reached: 2 })
  await secondTab.close()
  await phone.fill('请输入新手机号', fresh)
  await phone.tap('获取验证码')
  await phone.sees('验证码发送成功')
  await phone.reload()
  await phone.fill('请输入手机验证码', await phone.codeFor(fresh))
  await phone.tap('确认绑定')
  await phone.isAt('pages/user/setting/security')
  await phone.sees(fresh)
  await phone.page.goBack()

  await phone.control('failAll', { on: true })
  await phone.tap('退出当前账户')
  await phone.tap('确认')
  await phone.isAt('pages/user/auth/phone')
  expect(await phone.page.evaluate(() => localStorage.getItem('userinfo'))).toBeNull()
  await phone.control('failAll', { on: false })
  await phone.logIn(fresh)
  await phone.isAt('pages/index')
})

test('an invitation lets a guest in with one code, and leads on to what it is about', async ({
  phone,
  other,
}) => {
  const mobile = '13966667777'
  await phone.open('pages/user/auth/sendRegister?type=goods&goodsID=3630&invite_code=800001')
  await phone.fill('请输入11位手机号码', mobile)
  await phone.tap('获取验证码')
  await phone.sees('验证码发送成功')
  await phone.fill('请输入验证码', await phone.codeFor(mobile))
  await phone.tap('填写完成，前往领红包')
  await phone.isAt('pages/product/goods')
  expect(await phone.page.evaluate(() => window.app.stack.length)).toBe(1)

  await other.signIn('13800000001')
  await other.open('pages/dataInfo')
  await other.sees('用户7777')
})

test('what two phones change of one account stays, also when a login ends meanwhile', async ({
  phone,
  other,
}) => {
  const mobile = '13800000001'
  await phone.signIn(mobile)
  await phone.open('pages/user/setting/user')
  await phone.fill('请输入个性签名', '早睡早起')
  await other.signIn(mobile)
  await other.open('pages/user/setting/nickname')
  await other.fill('请输入昵称', '小满满')
  await other.tap('保存')

  await phone.control('answerNext', { path: '/corvex/user/profile', status: 401 })
  await phone.tap('保存')
  await phone.isAt('pages/user/auth/phone')
  await phone.logIn(mobile)
  await phone.isAt('pages/user/setting/user')
  await phone.tap('保存')
  await phone.sees('保存成功')
  // The form goes a moment later, and would take along the wish for another page.
  await phone.isAt('pages/index')
  await other.open('pages/user/setting/user')
  for (const [field, text] of Object.entries({ 请输入昵称: '小满满', 请输入个性签名: '早睡早起' }))
    await expect(other.top.getByPlaceholder(field)).toHaveValue(text)

  // A login with the number that was theirs would open another account on it.
  for (const each of [other, phone]) await each.open('pages/user/setting/editPhone')
  const confirm = async (each: Phone, button: string) => {
    await each.fill('请输入手机验证码', '888888')
    await each.tap(button)
  }
  await confirm(phone, '下一步')
  await phone.fill('请输入新手机号', '13900007777')
  await confirm(phone, '确认绑定')
  await phone.sees('修改成功')
  await confirm(other, '下一步')
  await other.sees('您的手机号已更换，请重新验证')
  await other.sees('13900007777')
  await confirm(other, '下一步')
  await other.sees('验证成功')
})
