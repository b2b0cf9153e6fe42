import { expect, test } from './app'

test('the customer service answers, and calls a person', async ({ phone }) => {
  const { top } = phone
  await phone.signIn('13800000001')
  await phone.open('pages/user/service')
  await phone.tap('付款后多久发货？')
  await phone.sees('查看全文')

  const say = async (text: string) => {
    await top.getByLabel('消息').fill(text)
    await top.getByLabel('发送', { exact: true }).tap()
  }
  await say('怎么提现')
  await phone.sees('余额在哪里，怎么提现？')
  await say('今天天气怎么样')
  await phone.tap('点击此处')
  await phone.sees(/我是客服小雅/)
  await phone.control('failAll', { on: true })
  await say('我的包裹丢了')
  await phone.control('failAll', { on: false })
  await phone.sees(/马上为您核实/)
  await top.getByLabel('消息').fill('单号我找一下')
  await phone.control('endService')
  await phone.sees('本次服务已结束，感谢您的咨询')
  await phone.reload()
  await phone.sees('我的包裹丢了')
  await expect(top.getByText('我的包裹丢了')).toHaveCount(1)
  await expect(top.getByLabel('消息')).toHaveValue('单号我找一下')
})

test('people report what is wrong, and hear what came of it', async ({ phone }) => {
  const { page, top, control } = phone
  await phone.signIn('13800000001')
  await phone.open('pages/user/complaint/complaint?id=401&type=3')
  await phone.sees('拼团ID:401')
  await phone.tap('发起举报')
  await phone.tap('请选择举报理由')
  await phone.tap('虚假交易')
  await phone.fill('请详细描述举报内容...', '人数已满，却一直不发货')
  const screenshot = { name: '截图.png', mimeType: 'image/png', buffer: await page.screenshot() }
  await phone.choosePictures('添加图片', screenshot)
  await control('answerNext', { path: '/corvex/complaint/add', code: 0, msg: '您今天举报得太多了' })
  await phone.tap('发起举报')
  await phone.sees('您今天举报得太多了')
  await phone.reload()
  await phone.loseAnswer('/complaint/add')
  await phone.tap('发起举报')
  await phone.tap('查看举报')
  await expect(top.getByText('人数已满，却一直不发货')).toHaveCount(1)
  await control('answer', { complaint: true, receipt: '已督促商家发货' })
  await control('notify', { title: '现金补贴发放通知', money: '5.00' })

  await phone.open('pages/notice/notice')
  await phone.tap('消息通知')
  await phone.sees('5.00')
  await page.goBack()
  await expect(top.getByRole('button', { name: '消息通知' })).toHaveText('消息通知')
  await phone.open('pages/user/complaint/lists')
  await phone.sees('已督促商家发货')
  await top.getByRole('link').first().tap()
  await phone.isAt('pages/apps/groups/goods')
})
