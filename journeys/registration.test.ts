import { expect, type Phone, test } from './app'

const paper = (name: string) => `sandbox/papers/${name}.jpg`

async function choose(phone: Phone, what: string, item: string) {
  await phone.tap(what)
  await phone.tap(item)
}

/** Takes what the wheels show. */
async function turn(phone: Phone, what: string) {
  await phone.tap(what)
  await phone.tap('确认')
}

async function describeStore(phone: Phone) {
  await phone.fill('请填写商务ID', '800001')
  await phone.fill('请输入商户简称', '老周烩面')
  await choose(phone, '请选择公司/个体类型', '私营企业')
  await choose(phone, '请选择打折比例', '9折')
  await choose(phone, '请选择免费券打折比例', '5%')
  await phone.fill('请输入名字', '周大川')
  await phone.fill('请输入联系电话', '13800000002')
  await phone.fill('请输入联系人邮箱', 'zhou@example.com')
  await phone.fill('请填写法人/客服电话', '13800000002')

  await phone.tap('信息无误，下一步')
  await phone.sees('请选择位置')
  await phone.top.getByLabel('在地图上选择位置').tap()
  await phone.isAt('pages/user/fuwu/webView')
  await phone.rest()
  await phone.page.frameLocator('iframe').getByText('选择这里').tap()
  await phone.isAt('pages/user/fuwu/ruzhuZiLiao')
  await expect(phone.top.getByLabel('店面详细地址')).toHaveValue(/^河南省郑州市/)

  await phone.choosePictures('上传门头', paper('licence'))
  await phone.tap('确定')
  await phone.choosePictures('上传收银台', paper('licence'))
  await phone.choosePictures('上传店内', paper('licence'))
  await phone.choosePictures('添加图片', paper('licence'), paper('bank-card'), paper('identity-face'))
  for (const name of ['羊肉烩面', '凉拌牛肉', '酸梅汤']) {
    const row = phone.top.getByPlaceholder('请输入商品/服务名称').last()
    await row.fill(name)
    await phone.choosePictures('上传商品图片', paper('licence'))
    if (name !== '酸梅汤') await phone.tap('+添加商品/服务图片及名称')
  }
  await phone.fill('请输入店铺简介,不少于50字', '骨汤现熬，面现拉，汤可以续。'.repeat(4))
}

async function showPapers(phone: Phone) {
  const { top } = phone
  await phone.choosePictures('上传营业执照', paper('licence'))
  await expect(top.getByPlaceholder('请输入营业执照名称')).toHaveValue('郑州老周餐饮有限公司')
  await expect(top.getByPlaceholder('请输入注册资本')).toHaveValue('500000.00')
  await turn(phone, '请选择服务范围')
  await turn(phone, '请选择经营城市')
  await phone.fill('请填写经营详细地址', '文化路86号')
  await turn(phone, '请选择营业执照注册城市')
  await phone.choosePictures('上传人像面', paper('identity-face'))
  await phone.choosePictures('上传国徽面', paper('identity-back'))
  await expect(top.getByPlaceholder('请输入法人姓名')).toHaveValue('周大川')
  await expect(top.getByPlaceholder('终止日期').last()).toHaveValue('20360301')
  await phone.fill('法人手机号', '13800000002')
}

async function chooseBank(phone: Phone, what: string, name: string) {
  await phone.tap(what)
  await phone.fill('请输入搜索内容', name)
  await phone.tap(name)
}

async function nameAccount(phone: Phone) {
  await choose(phone, '对公账户', '对私法人账户')
  await phone.choosePictures('上传银行卡', paper('bank-card'))
  await expect(phone.top.getByPlaceholder('请输入结算账户')).toHaveValue('6222000000000000128')
  await phone.fill('请填写结算银行开户人姓名', '周大川')
  await phone.fill('请填写银行卡绑定手机号', '13800000002')
  await phone.tap('点击选择您办理银行卡的支行名称')
  await phone.sees('请先选择总行')
  await chooseBank(phone, '点击选择您办理银行卡的总行名称', '招商银行')
  await turn(phone, '点击选择注册银行卡城市')
  await chooseBank(phone, '点击选择您办理银行卡的支行名称', '招商银行郑州花园路支行')
}

test('a noodle shop registers, corrects what was refused, and is found by its customers', async ({
  phone,
}) => {
  test.slow()
  const { top, page } = phone
  await phone.signIn('13800000002')
  await phone.open('pages/newShop/index/index')
  await choose(phone, '我是线下实体门店', '我有营业执照')
  await phone.tap('信息无误，下一步')
  await phone.sees('请填写商务ID')
  await expect(top.getByPlaceholder('请填写商务ID')).toHaveAttribute('aria-invalid')
  await describeStore(phone)
  await phone.tap('信息无误，下一步')
  await showPapers(phone)

  // The phone has closed the app meanwhile.
  await phone.reload()
  await phone.sees('上传法人身份证明')
  await expect(top.getByPlaceholder('请输入法人姓名')).toHaveValue('周大川')
  await page.goBack()
  await phone.sees('确认返回')
  await phone.tap('取消')
  await phone.tap('下一步')

  await nameAccount(phone)
  await phone.tap('提交审核')
  await phone.sees('请了解并同意Dovena平台商家入驻协议')
  await top.getByLabel('同意协议').tap()
  await phone.loseAnswer('/merch/register')
  await phone.tap('提交审核')
  await phone.sees('提交审核中')
  await phone.tap('我知道了')

  await phone.control('refuseRegistration', { reason: '店铺简介太简单' })
  // They may sell online instead.
  await choose(phone, '我是线上联盟商城', '我没有营业执照')
  await phone.tap('确定')
  await expect(top.getByPlaceholder('请输入商户简称')).toHaveValue('老周烩面')
  await phone.sees('线上经营-公司前台（必填）')
  await page.goBack()
  await phone.tap('确定')
  await phone.control('answerNext', { path: '/merch/getShopData', status: 500 })
  await choose(phone, '我是线下实体门店', '我有营业执照')
  await phone.sees('店铺简介太简单')
  await phone.tap('确定')
  await expect(top.getByPlaceholder('请输入商户简称')).toHaveValue('老周烩面')
  await phone.sees('驳回原因：店铺简介太简单')
  await phone.fill('请输入商户简称', '老周烩面馆')
  await phone.tap('信息无误，下一步')
  await phone.tap('下一步')
  // The branch is one of their bank, and of no other.
  await chooseBank(phone, '点击选择您办理银行卡的总行名称', '招商银行')
  await phone.sees('招商银行郑州花园路支行')
  await chooseBank(phone, '招商银行', '中国工商银行')
  await chooseBank(phone, '点击选择您办理银行卡的支行名称', '中国工商银行郑州花园路支行')
  await phone.fill('请输入结算账户', '6217000000000000333')
  await phone.choosePictures('上传银行卡', paper('bank-card'))
  await phone.sees('点击选择您办理银行卡的支行名称')
  await chooseBank(phone, '点击选择您办理银行卡的总行名称', '招商银行')
  await chooseBank(phone, '点击选择您办理银行卡的支行名称', '招商银行郑州花园路支行')
  await top.getByLabel('同意协议').tap()
  await phone.tap('提交审核')
  await phone.sees('提交审核中')

  await phone.control('approveRegistration')
  await phone.open('pages/tuandian')
  await phone.sees('老周烩面馆')
})

test('an agent registers somebody who has no licence, until they do so themselves, and is no agent for others', async ({
  phone,
  other,
}) => {
  test.slow()
  const { top } = phone
  await phone.signIn('13800000003')
  await phone.open('pages/newShop/index/index?is_agent=1')
  await choose(phone, '我是线上联盟商城', '我没有营业执照')
  await phone.fill('请填写入驻的商家用户ID', '800002')
  await phone.fill('请填写商务ID', '800003')
  await phone.fill('请输入商户简称', '小满手作')
  await choose(phone, '请选择打折比例', '9.5折')
  await choose(phone, '请选择免费券打折比例', '10%')
  await phone.fill('请输入联系电话', '13800000002')
  await phone.fill('请输入联系人邮箱', 'shou@example.com')
  for (const what of ['门头', '公司前台', '工作区域', '收银台', '店内'])
    await phone.choosePictures(`上传${what}`, paper('licence'))
  await phone.choosePictures('添加图片', paper('licence'), paper('bank-card'), paper('identity-face'))
  await phone.tap('+添加商品/服务图片及名称')
  await phone.tap('+添加商品/服务图片及名称')
  await phone.fill('请输入店铺简介,不少于50字', '一针一线，都在窗边的下午做完。'.repeat(4))
  await phone.tap('信息无误，下一步')
  await phone.choosePictures('上传人像面', paper('identity-face-2'))
  await phone.choosePictures('上传国徽面', paper('identity-back-2'))
  await expect(top.getByPlaceholder('请输入法人姓名')).toHaveValue('苏念禾')
  await phone.tap('下一步')
  await top.getByLabel('同意协议').tap()
  await phone.tap('提交审核')
  await phone.sees('提交审核中')
  await phone.tap('我知道了')

  await phone.control('refuseRegistration', { reason: '身份证照片不清晰' })
  await phone.tap('商务代办记录')
  await phone.sees('资料验证失败')
  await phone.tap('小满手作')
  await phone.tap('去查看')
  await expect(top.getByPlaceholder('请输入商户简称')).toHaveValue('小满手作')
  await phone.seesNo('入驻的商家用户ID')

  // The merchant does it first, and from then on alone.
  await other.signIn('13800000002')
  await other.open('pages/newShop/index/index')
  await choose(other, '我是线上联盟商城', '我没有营业执照')
  await other.tap('确定')
  await other.fill('请输入商户简称', '小满手作坊')
  await other.tap('信息无误，下一步')
  await other.tap('下一步')
  await other.top.getByLabel('同意协议').tap()
  await other.tap('提交审核')
  await other.sees('提交审核中')
  await phone.page.goBack()
  await phone.tap('确定')
  await phone.sees('还没有代办记录')

  await other.signIn('13800000004')
  await other.open('pages/user/fuwu/ruzhuPersonal?is_agent=1&user_id=800002&shop_type=2')
  await other.rest()
  await expect(other.top.getByPlaceholder('请输入商户简称')).toHaveValue('')
})
