import { expect, type Phone, test } from './app'

const paper = (name: string) => `sandbox/papers/${name}.jpg`

async function choose(phone: Phone, what: string, item: string) {
  await phone.tap(what)
  await phone.tap(item)
}

async function fillIn(phone: Phone) {
  await phone.choosePictures('商城logo', paper('licence'))
  await phone.fill('请设置商城名称', '窗边陶舍')
  await choose(phone, '请选择入驻折扣', '9折')
  await phone.fill('请输入店铺联系人姓名', '周大川')
  await phone.tap('获取验证码')
  await phone.sees('请先输入手机号')
  await phone.fill('请输入联系人手机号', '13800000002')
  await phone.tap('获取验证码')
  await phone.sees('秒后重新发送')
  await phone.fill('请输入手机验证码', await phone.codeFor('13800000002'))
  await phone.fill('请输入密码', 'taoshe88')
  await phone.fill('请输入法人姓名', '周大川')
  await phone.fill('请输入法人身份证号', '410105199002300017')
  await phone.choosePictures('上传人像面', paper('identity-face'))
  await phone.choosePictures('上传国徽面', paper('identity-back'))
  await phone.fill('请输入公司名称', '禹州窗边陶舍有限公司')
  await phone.fill('请输入统一社会信用代码', '91410100MA00000000')
}

const chooseOnline = (phone: Phone) => choose(phone, '我是线上联盟商城', '我有营业执照')

test('a potter applies for a shop in the mall, gets into the back office, and is found by what people get back', async ({
  phone,
  other,
}) => {
  test.slow()
  const { top, page } = phone
  await phone.signIn('13800000002')
  await phone.open('pages/newShop/index/index')
  await phone.open('pages/newShop/newruzhu/newruzhu')
  await fillIn(phone)
  await phone.tap('提交申请')
  await phone.sees('请先阅读并同意协议')
  await top.getByRole('checkbox').tap()
  await phone.tap('提交申请')
  await phone.sees('请上传营业执照')
  await phone.choosePictures('上传营业执照', paper('licence'))
  await phone.loseAnswer('/merch/entry')
  await phone.loseAnswer('/merch/entryStatus')
  await phone.tap('提交申请')
  await phone.sees(/网络不给力/)
  // It has arrived, and this comes too late.
  await choose(phone, '9折', '8折')
  await phone.tap('提交申请')
  await phone.sees(/以之前提交的资料为准/)
  await phone.sees('申请审核中')
  await phone.tap('确认')
  await phone.isAt('pages/newShop/index/index')

  await phone.control('refuseEntry', { reply: '请先联系客服补充资料' })
  await chooseOnline(phone)
  await phone.sees('请先联系客服补充资料')
  await phone.control('approveEntry')
  await chooseOnline(phone)
  await phone.sees('9折')
  await phone.seesNo('taoshe88')
  await top.getByRole('button', { name: '显示密码' }).tap()
  await phone.sees('taoshe88')
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await phone.tap('一键复制')
  await phone.sees('复制成功')
  expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(
    /^网址:http.+\n账号:13800000002 密码:taoshe88$/,
  )

  await other.open('pages/newShop/league/league')
  await other.fill('请输入店铺名称', '陶舍')
  await other.tap('搜索')
  await other.sees('没有找到这家店铺')
  await other.control('stockShop')
  await other.tap('搜索')
  await other.sees('本店消费送50%红包')
  await other.tap('去逛逛>')
  await other.sees('窗边陶舍')
  await other.page.goBack()
  await other.seesNo('山野茶铺')
})

test('whoever was refused begins anew, and learns how', async ({ phone }) => {
  await phone.signIn('13800000002')
  await phone.open('pages/newShop/index/index')
  await phone.tap('商家入驻操作教程')
  await phone.tap('线上——联盟商城')
  await phone.tap('入驻折扣怎么选')
  await phone.sees('9.7折')
  await phone.page.goBack()
  await phone.sees('怎么登录商家后台')
  await phone.page.goBack()

  await phone.tap('商务推广资料')
  const files: string[] = []
  phone.page.on('download', file => files.push(file.suggestedFilename()))
  await phone.tap('保存图片')
  await phone.sees('保存成功')
  await expect.poll(() => files).toEqual([expect.stringMatching(/1\.jpg$/), expect.stringMatching(/2\.jpg$/)])

  await phone.open('pages/newShop/applyfor/applyfor?status=4')
  await phone.tap('重新申请')
  await phone.tap('去填写店铺信息')
  await phone.sees('线上商家入驻')
})
