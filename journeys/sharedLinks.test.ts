import { expect, test, type Phone } from './app'

/** The link that a friend gets. */
async function send(phone: Phone) {
  const sent = phone.page.evaluate(
    () =>
      new Promise<string>(resolve =>
        addEventListener('shared', event =>
          resolve((event as CustomEvent<{ href: string }>).detail.href.split('/#/')[1]!),
        ),
      ),
  )
  await phone.tap('微信好友')
  await phone.tap('发送')
  return sent
}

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
  await phone.tap('转发好友 秒到零钱')
  const link = await send(phone)
  await phone.page.getByLabel('关闭').tap()

  await other.open(link)
  await other.logIn('13900008888')
  await other.isAt('pages/page/copartner')
  await other.sees('林小满')
  await other.loseAnswer('/bargain/bargain')
  await other.tap('轻松一点 秒到零钱')
  const refusal = await other.page.getByText(/您已抢过这个红包/).textContent()
  const part = Math.round(Number(/[\d.]+/.exec(refusal!)![0]) * 100)

  await phone.tap('数字人详情')
  await phone.isAt('pages/article/details')
  await phone.page.goBack()
  await phone.sees('用户8888')
  await expect.poll(earned).toBe(before + part)
  await phone.tap('数字人')
  await phone.sees('用**')
})

test('the packet of an order can be shared by anybody, and who becomes a member has one for good', async ({
  phone,
}) => {
  await phone.signIn('13800000004')
  const { code } = await phone.control('wrapPacket', { amount: '' })
  await phone.open(`pages/shareorder/orderopenRed/orderopenRed?id=${code}`)
  await phone.tap('開')
  await phone.isAt('pages/shareorder/ordercopartner/ordercopartner')
  await phone.sees(/当前已赚\s*0.00/)
  await phone.tap('邀请好友 秒到零钱')
  expect(await send(phone)).toContain(`share_code=${code}`)
  await phone.page.getByLabel('关闭').tap()
  await phone.tap('立即开通')
  await phone.tap('微信')
  await phone.tap('确认付款')
  await phone.sees('开通成功，您的红包已就绪')
  const link = await send(phone)
  expect(link).not.toContain(code)
  await phone.open(link)
  await phone.sees(/可抢红包/)
})

test('a friend sees the records behind a shared link, down to their details', async ({ phone, other }) => {
  await phone.signIn('13800000004')
  await phone.open('pages/page/dovenaRed1')
  await phone.top.getByLabel('分享', { exact: true }).tap()
  const link = await send(phone)

  await other.signIn('13800000002')
  await other.open(link)
  await other.tap('步履运动')
  await other.sees('Dovena红包+40.35')
  // Anybody can count up the numbers of people.
  await other.open(link.split('&')[0]!)
  await other.sees('分享链接已失效')
})
