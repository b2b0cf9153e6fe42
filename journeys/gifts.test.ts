import { expect, test } from './app'

test('a gift link leads strangers to a card, by way of the login or of a number', async ({
  phone,
  other,
}) => {
  await phone.open('pages/gift/index?invite_code=800004')
  await phone.tap('领取礼金卡')
  await phone.tap('确认')
  await phone.sees('没有找到这位好友，请核对ID号')
  await phone.tap('暂无好友')
  await phone.isAt('pages/gift/receive')
  await phone.tap('立即领取')
  await phone.isAt('pages/user/auth/phone')
  await phone.logIn('13700007701')
  await phone.sees('话费卡领取成功')
  await phone.top.getByLabel('关闭').tap()
  await phone.tap('立即领取')
  await phone.sees('每人限领一张')

  // Who comes with an account of WeChat has no number yet.
  const mobile = '13700007702'
  await other.open('pages/user/auth/auth')
  await other.top.getByLabel('微信登录').tap()
  await other.tap('山间小禾')
  await other.tap('完成注册')
  await expect.poll(() => other.page.evaluate(() => localStorage.getItem('userinfo'))).toContain('山间小禾')
  await other.open('pages/gift/receive')
  await other.tap('立即领取')
  await other.fill('请填写好友ID号(非必填)', '800004')
  await other.fill('请填写手机号', mobile)
  await other.tap('获取验证码')
  await other.fill('请填写验证码', await other.codeFor(mobile))
  await other.loseAnswer('/corvex/user/thirdBindMobile')
  await other.loseAnswer('/index/receivePrice')
  await other.tap('确认')
  await other.sees('话费卡领取成功')
})
