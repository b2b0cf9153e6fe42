import type { Paper } from '@/api/registration'
import type { Rule } from '@/ui/forms/rules'
import type { Kind } from './paper'

/** What the checks look at. */
export interface Facts extends Paper {
  kind: Kind
  /** An agent files it for somebody. */
  byAgent: boolean
  /** A place has been picked on the map. */
  placed: boolean
  agreed: boolean
}

type Check = Rule<Facts>
type When = Check['when']

const isCompany: When = ({ kind }) => kind === 'company'
const isOnline: When = ({ shop_type }) => shop_type === 2
const isOffline: When = ({ shop_type }) => shop_type !== 2
const isPaidTo =
  (type: Paper['card_type']): When =>
  ({ card_type, kind }) =>
    card_type === type && (type === 1 || kind === 'company')

const needs = (name: Check['name'], errorMsg: string, anchor?: string, when?: When): Check => ({
  ...{ name, errorMsg, anchor, when },
  checkType: 'notnull',
})

const needsMobile = (name: Check['name'], who: string, anchor?: string, when?: When): Check[] => [
  needs(name, `请填写${who}`, anchor, when),
  { name, checkType: 'phoneno', errorMsg: `请正确填写${who}`, anchor, when },
]

const merchant = needs('id_number', '请填写入驻的商家用户ID', 'id_number', ({ byAgent }) => byAgent)
const companyType: Check = {
  ...{ name: 'ent_type', errorMsg: '请选择公司类型', anchor: 'ent_type', when: isCompany },
  checkType: 'chosen',
}
const contact: Check[] = [
  needs('contact_name', '请填写商户联系人姓名', 'concat', isCompany),
  ...needsMobile('contact_mobile_no', '商户联系人电话', 'concat'),
  needs('contact_email', '请填写商户联系人邮箱', 'concat'),
  { name: 'contact_email', checkType: 'email', errorMsg: '请正确填写商户联系人邮箱', anchor: 'concat' },
  ...needsMobile('service_phone', '法人/客服电话', 'service_phone', isCompany),
]
/** Customers come to a store: they are led there. */
const place: Check = {
  ...{ name: 'placed', errorMsg: '请选择位置', anchor: 'shop_address', when: isOffline },
  checkType: 'chosen',
}
const front = needs('store_header_pic_image', '请上传门头照片', 'url11')
const inside = [
  needs('store_cashier_desk_pic_image', '请上传收银台照片', 'url8'),
  needs('store_indoor_pic_image', '请上传店铺内照片', 'url9'),
]
const three = (name: Check['name'], errorMsg: string, anchor: string): Check => ({
  ...{ name, errorMsg, anchor },
  ...{ checkType: 'count', checkRule: '3' },
})
const goods = three('goods_service', '最少上传3款商品', 'goods_service')

const business: Check[] = [
  needs('prov_id', '请选择经营城市', 'addressData1', isCompany),
  needs('detail_addr', '请填写经营详细地址', 'detail_addr', isCompany),
]
const registered: Check[] = [
  needs('reg_prov_id', '请选择注册城市', 'addressData2', isCompany),
  needs('reg_detail', '请填写注册地详细地址', 'reg_detail', isCompany),
  needs(
    'reg_capital',
    '请填写注册资本',
    'reg_capital',
    ({ kind, ent_type }) => kind === 'company' && ![1, 5].includes(Number(ent_type)),
  ),
  needs('business_scope', '请选择经营范围', 'business_scope', isCompany),
]
const owner: Check[] = [
  needs('legal_cert_back_pic_image', '请上传法人身份证正面', 'url2'),
  needs('legal_cert_front_pic_image', '请上传法人身份证反面', 'url2'),
  ...needsMobile('legal_mobile_no', '法人手机号', 'legal_mobile_no', isCompany),
]
const licence = (errorMsg: string) => needs('license_pic_image', errorMsg, 'url1', isCompany)
const service = needs('mcc_id', '请选择服务内容', 'fuwuname', isCompany)

/** Before the second step, and before the third. */
export const stepChecks: Check[][] = [
  [
    merchant,
    needs('agentid', '请填写商务ID', 'agentid'),
    needs('short_name', '请填写商户简称', 'short_name'),
    companyType,
    needs('discount', '请选择打折比例', 'rate'),
    needs('free_coupon_rate', '请选择免费券打折比例', 'free_coupon_rate'),
    ...contact,
    place,
    needs('lng', '请选择位置', 'shop_address'),
    front,
    ...inside,
    three('environment_pic', '店铺环境图片最少3张', 'environment_pic_list'),
    goods,
    { name: 'bio', checkType: 'string', checkRule: '50', errorMsg: '店铺简介不少于50字', anchor: 'bio' },
  ],
  [licence('请上营业执照传照片'), ...business, service, ...registered, ...owner],
]

const settlement: Check[] = [
  needs('reg_acct_pic_image', '请上传开户许可证图片', undefined, isPaidTo(0)),
  needs('card_name', '请填写企业名称', undefined, isPaidTo(0)),
  needs('open_licence_no', '请填写基本存款账户编号或核准号', undefined, isPaidTo(0)),
  needs('settle_card_front_pic_image', '请上传银行卡图片', undefined, isPaidTo(1)),
  needs('card_name', '请填写结算银行开户人姓名', undefined, isPaidTo(1)),
  ...needsMobile('mp', '银行卡绑定手机号', undefined, isPaidTo(1)),
  needs('bank_prov_id', '请选择银行所在省市', undefined, isPaidTo(1)),
  needs('bank_code', '请填写办理银行卡支行名称', undefined, isPaidTo(1)),
  needs('auth_enturst_pic_image', '请上传授权委托书图片', undefined, isPaidTo(2)),
  needs('settle_cert_front_pic_image', '请上传身份证正面图片', undefined, isPaidTo(2)),
  needs('settle_cert_back_pic_image', '请上传身份证反面图片', undefined, isPaidTo(2)),
]

/** Before it is sent: all once more, since a form may also come from a draft or from the server. */
export const finalChecks: Check[] = [
  merchant,
  needs('agentid', '请填写商务ID', 'agentid', isCompany),
  needs('short_name', '请填写商户简称', 'short_name'),
  companyType,
  needs('discount', '请选择打折比例', 'rate'),
  ...contact,
  place,
  front,
  needs('online_company_pic', '请上传线上经营公司前台照片', 'url12', isOnline),
  needs('online_company_area_pic', '请上传线上经营工作区域照片', 'url13', isOnline),
  ...inside,
  goods,
  three('environment_pic', '店铺环境图最少3张！', 'environment_pic_list'),
  licence('请上传营业执照照片'),
  ...business,
  service,
  ...registered,
  ...owner,
  ...settlement,
  { name: 'agreed', checkType: 'chosen', errorMsg: '请了解并同意Dovena平台商家入驻协议' },
]
