import { expect, test } from './app'

test('people find coupons for a marketplace, sort them and go on there', async ({ phone }) => {
  const { page, top, control } = phone
  const opens = async (act: () => Promise<void>, address: RegExp) => {
    const opened = page.context().waitForEvent('page')
    await act()
    await expect(await opened).toHaveURL(address)
    await (await opened).close()
  }
  await phone.open('pages/cps/taobao')
  await phone.tap('数码家电')
  await phone.sees(/耳机/)
  await phone.seesNo(/抽纸/)
  await opens(() => top.getByRole('link').filter({ hasText: '耳机 单件装' }).tap(), /deal\?goods=t\d+&coupon/)

  await phone.tap('搜索')
  await phone.sees('请输入搜索内容')
  await phone.fill('输入商品名称', '牛仔裤 & 装')
  await phone.tap('搜索')
  await phone.sees('没有找到“牛仔裤 & 装”')
  await phone.fill('输入商品名称', '牛仔裤')
  await phone.tap('搜索')
  const first = top.getByRole('listitem').or(top.getByRole('link')).first()
  await phone.tap('价格')
  await expect(first).toContainText('三件装')
  await phone.tap('价格')
  await expect(first).toContainText('单件装')

  // The link service knows of other goods, which have pages of their own. Nobody has the app here.
  await phone.open('pages/cps/pinduoduo1')
  await top.getByRole('link').filter({ hasText: '拼多多' }).first().tap()
  await phone.sees('商品详情')
  await opens(() => phone.tap('立即购买'), /deal\?goods=p\d+&short=1/)

  await control('askConsent', { on: true })
  await opens(() => phone.open('pages/cps/pinduoduo'), /consent/)
  await phone.sees('请先在拼多多完成授权')
  await control('askConsent', { on: false })
  await phone.tap('重试')
  await phone.sees('单件装')
})
