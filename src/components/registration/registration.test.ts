/*
 * Checks the way of a paper through the form: the checks of each step, what is sent and read back,
 * and what a recognised picture fills in. fault() lays a change over a paper that passes and gives
 * the message, so each row of the table shows the effect of its change alone. The later tests call
 * sentPaper, readPaper and fieldsFrom directly, without a server.
 */
import { expect, test } from 'vitest'
import type { Paper, StoredPaper } from '@/api/registration'
import { formChecker } from '@/ui/forms/rules'
import { type Facts, finalChecks, stepChecks } from './checks'
import { blankPaper, type Kind, readPaper, sentPaper } from './paper'
import { fieldsFrom } from './recognition'

/**
 * Sits on the edge of the limits: three environment pictures and fifty characters of bio are just
 * enough, and three goods pass even without titles. A free_coupon_rate of 0 counts as chosen, ''
 * does not.
 */
const filled: Partial<Paper> = {
  agentid: '800001',
  short_name: '老周烩面',
  receipt_name: '老周烩面',
  ent_type: 3,
  discount: 9.5,
  free_coupon_rate: 0,
  contact_name: '周大川',
  contact_mobile_no: '13800000002',
  contact_email: 'zhou.k+1@example.com.cn',
  service_phone: '13800000002',
  store_header_pic_image: '/1.jpg',
  store_cashier_desk_pic_image: '/2.jpg',
  store_indoor_pic_image: '/3.jpg',
  environment_pic: ['/4.jpg', '/5.jpg', '/6.jpg'],
  goods_service: Array.from({ length: 3 }, () => ({ title: '', image: '' })),
  bio: '面'.repeat(50),
  license_pic_image: '/7.jpg',
  prov_id: '1',
  detail_addr: '文化路86号',
  mcc_id: 101,
  reg_prov_id: '1',
  reg_detail: '文化路86号',
  reg_capital: '500000.00',
  business_scope: '餐饮服务',
  legal_cert_front_pic_image: '/8.jpg',
  legal_cert_back_pic_image: '/9.jpg',
  legal_mobile_no: '13800000002',
  reg_acct_pic_image: '/10.jpg',
  card_name: '郑州老周餐饮有限公司',
  open_licence_no: 'J4910000000001',
}

/** What a form says that holds all of this but for the change. */
function fault(kind: Kind, step: 1 | 2 | 'final', change: Partial<Facts>) {
  // The order matters: the blank paper gives every field, `filled` makes it pass, and the change
  // comes last so that it can undo either.
  const facts: Facts = {
    ...blankPaper(kind),
    kind,
    byAgent: false,
    placed: true,
    agreed: true,
    ...filled,
    ...change,
  }
  // Steps count from 1 here, the list of checks from 0.
  formChecker.check(facts, step === 'final' ? finalChecks : stepChecks[step - 1]!)
  return formChecker.error
}

// An empty message means that all checks pass. Where two things are wrong, as with ent_type 0 and
// no discount, only the first is told. The same lack may be worded differently in a step and in
// the final check, so both are listed.
test.each<[Kind, 1 | 2 | 'final', Partial<Facts>, string]>([
  ['company', 1, {}, ''],
  ['company', 2, {}, ''],
  ['company', 'final', {}, ''],
  ['personal', 1, { ent_type: '', contact_name: '', service_phone: '' }, ''],
  ['personal', 2, { license_pic_image: '', prov_id: '', mcc_id: '', business_scope: '' }, ''],
  // Who has no licence is asked for no account.
  ['personal', 'final', { card_type: 2, agentid: '', free_coupon_rate: '' }, ''],
  ['personal', 'final', { card_type: 1 }, '请上传银行卡图片'],
  ['company', 1, { byAgent: true }, '请填写入驻的商家用户ID'],
  ['company', 1, { ent_type: 0, discount: '' }, '请选择公司类型'],
  ['company', 1, { free_coupon_rate: '' }, '请选择免费券打折比例'],
  ['company', 1, { contact_email: 'zhou@example' }, '请正确填写商户联系人邮箱'],
  ['company', 1, { placed: false }, '请选择位置'],
  ['personal', 'final', { placed: false }, '请选择位置'],
  ['company', 1, { environment_pic: ['/4.jpg', '/5.jpg'] }, '店铺环境图片最少3张'],
  ['company', 'final', { environment_pic: ['/4.jpg'] }, '店铺环境图最少3张！'],
  ['company', 1, { bio: '面'.repeat(49) }, '店铺简介不少于50字'],
  // Only whoever sells online shows where they work, and has no place to show.
  ['company', 1, { shop_type: 2, placed: false }, ''],
  ['company', 'final', { shop_type: 2, placed: false }, '请上传线上经营公司前台照片'],
  ['company', 2, { license_pic_image: '' }, '请上营业执照传照片'],
  ['company', 'final', { license_pic_image: '' }, '请上传营业执照照片'],
  ['company', 2, { reg_capital: '' }, '请填写注册资本'],
  ['company', 2, { reg_capital: '', ent_type: 5 }, ''],
  ['company', 2, { legal_cert_back_pic_image: '' }, '请上传法人身份证正面'],
  ['company', 'final', { card_type: 0, card_name: '' }, '请填写企业名称'],
  ['company', 'final', { card_type: 1 }, '请上传银行卡图片'],
  ['company', 'final', { card_type: 2 }, '请上传授权委托书图片'],
  ['company', 'final', { agreed: false }, '请了解并同意Dovena平台商家入驻协议'],
])('%s, step %s: %o', (kind, step, change, said) => expect(fault(kind, step, change)).toBe(said))

// Both come to 82 in different ways: 41 texts, 26 names for pictures, 5 fixed values and 6 others
// are shared. A company adds 4 texts, a person 2 dates, `model` and `cert_validity_type`.
// readPaper drops whatever has no name in the blank paper, so a field missing there would be lost
// on the way back.
test.each<[Kind, number]>([
  ['company', 82],
  ['personal', 82],
])('the record of a %s has all its fields', (kind, count) =>
  expect(Object.keys(blankPaper(kind))).toHaveLength(count),
)

test('what is sent comes back as it was, but for a rate of nothing', () => {
  const paper: Paper = { ...blankPaper('company'), ...filled, discount: 8.5 }
  const sent = sentPaper(paper, 'company')
  // 8.5 means that 85 of 100 are paid, so 15 is sent; reading gives (100 - 15) / 10 = 8.5 again.
  expect(sent).toMatchObject({ discount: 15, environment_pic: '/4.jpg,/5.jpg,/6.jpg' })
  const auth = { lng: '113.7', lat: '34.7', agentid: '800001', discount: 15, cate_id: 101 }
  const stored = { ...sent, auth, bank_name: '' } as StoredPaper
  // The place comes back as texts because it is read from `auth`. The rate of 0 turns into '', so
  // it has to be chosen again.
  expect(readPaper(stored, 'company')).toEqual({ ...paper, lng: '113.7', lat: '34.7', free_coupon_rate: '' })
  // JSON leaves out what is undefined, so a discount that nobody chose isn't sent as a number.
  expect(sentPaper({ ...paper, discount: '' }, 'company').discount).toBeUndefined()
  // Whoever begins anew without a licence is paid in person.
  expect(readPaper(stored, 'personal').card_type).toBe(2)
})

// With card_type 1 the number and both pictures of the legal person are copied. With 2 a company
// pays somebody else, whose own number is kept, here still empty; a person gets their number and
// dates copied, but no pictures.
test('whoever is paid in person shows the papers that the owner has shown', () => {
  const paper = { ...blankPaper('company'), legal_cert_no: '4101', legal_cert_front_pic_image: '/8.jpg' }
  const own = { cert_no: '4101', settle_cert_front_pic_image: '/8.jpg' }
  expect(sentPaper({ ...paper, card_type: 1 }, 'company')).toMatchObject(own)
  expect(sentPaper({ ...paper, card_type: 2 }, 'company')).toMatchObject({ cert_no: '' })
  expect(sentPaper({ ...paper, card_type: 2 }, 'personal')).toMatchObject({ cert_no: '4101' })
})

test('only what can be read on a paper is filled in', () => {
  const licence = { registeredCapital: '1,050.5万元人民币', RegistrationDate: '2019年03月08日' }
  // The comma goes before the number is matched, so 1050.5 times 10,000 gives 10505000.00. The one
  // date on the licence fills two fields.
  expect(fieldsFrom('license_pic', licence)).toEqual({
    reg_capital: '10505000.00',
    license_begin_date: '20190308',
    found_date: '20190308',
  })
  const period = (validPeriod: string) =>
    fieldsFrom('legal_cert_back_pic', { back: { data: { validPeriod } } })
  expect(period('2016.03.01-2036.03.01')).toEqual({
    legal_cert_begin_date: '20160301',
    legal_cert_validity_type: '0',
    legal_cert_end_date: '20360301',
  })
  // A card without an end names no end date, so one that stands in the form isn't overwritten.
  expect(period('2012.06.18-长期')).toEqual({
    legal_cert_begin_date: '20120618',
    legal_cert_validity_type: '1',
  })
  // An answer without a face gives no fields at all rather than empty ones, which would wipe out
  // what was typed.
  expect(fieldsFrom('legal_cert_front_pic', {})).toEqual({})
})
