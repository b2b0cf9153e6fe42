import { expect, test } from './app'

test('a document opens by its id, and what is made to be shared goes to friends', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open('pages/article/details?id=14&title=服务协议')
  await phone.sees('一、服务内容')
  await expect(phone.top.getByLabel('发送给微信好友')).toHaveCount(0)

  await phone.open('pages/article/details?id=145&title=商家入驻须知')
  await expect(phone.top.locator('video')).toHaveJSProperty('readyState', 4)
  await phone.top.getByLabel('发送给微信好友').tap()
  await phone.sees('查看商家新手教程，更快更迅速的,了解商家入驻流程。')
})

test('a document that is gone says so', async ({ phone }) => {
  await phone.open('pages/article/details?id=9999&title=公告')
  await phone.sees('内容不存在或已下架')
})
