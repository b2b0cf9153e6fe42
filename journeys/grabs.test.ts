import { expect, test } from './app'

test('a friend signs in, grabs a part of a shared red packet, and is a partner of who has sent it', async ({
  phone,
  other,
}) => {
  const earned = async () => {
    const text = await phone.top.getByText(/当前已赚/).textContent()
    return Math.round(Number(/[\d.]+/.exec(text!)![0]) * 100)
  }
  await phone.signIn('13800000001')
  await phone.open('pages/page/copartner')
  const before = await earned()
  const sent = phone.page.evaluate(
    () =>
      new Promise<string>(resolve =>
        addEventListener('shared', event => resolve((event as CustomEvent).detail.href)),
      ),
  )
  await phone.tap('转发好友 秒到零钱')
  await phone.tap('微信好友')
  await phone.tap('发送')
  const link = await sent
  await phone.page.getByLabel('关闭').tap()

  await other.open(link.split('/#/')[1]!)
  await other.logIn('13900008888')
  await other.isAt('pages/page/copartner')
  await other.sees('林小满')
  await other.tap('轻松一点 秒到零钱')
  const part = other.top.getByRole('dialog').getByText(/^￥\d/)
  // It counts up to what the server has granted.
  await expect(part).toHaveText(/￥[1-9]\.\d\d/)
  await other.page.getByLabel('关闭').tap()
  await other.tap('轻松一点 秒到零钱')
  await other.sees(/您已抢过这个红包/)

  await phone.tap('数字人详情')
  await phone.isAt('pages/article/details')
  await phone.page.goBack()
  await phone.sees('用户8888')
  await expect.poll(earned).toBeGreaterThan(before)
  await phone.tap('数字人')
  await phone.sees('用**')
})
