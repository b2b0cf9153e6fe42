import type { Flag, Nothing } from '.'

/** A region as the server codes it: provinces with their cities, and these with their districts. */
export interface CodedRegion {
  code: string
  name: string
  child?: CodedRegion[]
}

/** What stores offer, in groups. */
export interface ServiceGroup {
  id: number
  name: string
  childlist: { id: number; name: string }[]
}

/** Around the corner, or a shop of the alliance's mall. */
export type ShopType = 1 | 2

/** How a registration stands: looked at, approved, or refused in one of three ways. */
export interface Verify {
  id: number
  audit_status: 'A' | 'Y' | 'N' | 'F' | 'V'
  /** What was refused may be corrected. */
  is_edit: Flag
  /** Why it was refused. */
  audit_desc: string
}

/** Whoever has none gets nothing, an empty text or an empty list. */
type MaybeVerify = Verify | '' | [] | null

/** A registration that an agent has filed. The ID is the public one of whoever it is for. */
export interface AgentLog extends Omit<Verify, 'is_edit'> {
  user_id: string
  shop_type: ShopType
  /** 1 for a company. */
  state: 1 | 2
  short_name: string
}

/** Pictures of the store and of papers, by their names in the record. */
export type Slot =
  | 'store_header_pic'
  | 'store_cashier_desk_pic'
  | 'store_indoor_pic'
  | 'online_company_pic'
  | 'online_company_area_pic'
  | 'license_pic'
  | 'legal_cert_front_pic'
  | 'legal_cert_back_pic'
  | 'reg_acct_pic'
  | 'settle_card_front_pic'
  | 'settle_cert_front_pic'
  | 'settle_cert_back_pic'
  | 'auth_enturst_pic'

/** The number of a file, and beside it where the picture lies. */
type Pictures = Record<Slot | `${Slot}_image`, string>

export interface GoodsRow {
  title: string
  image: string
}

/** What a merchant tells about the store, its owner and the account for its takings. */
export interface Paper extends Pictures {
  /** The public ID of whoever an agent files it for. */
  id_number: string
  /** The business ID of whoever has brought the merchant here. */
  agentid: string
  shop_type: ShopType
  reg_name: string
  short_name: string
  bio: string
  ent_type: number | ''
  /** In tenths of the price: customers pay 8, 9 or 9.5 of them. */
  discount: number | ''
  common_coupon_rate: number | ''
  free_coupon_rate: number | ''
  contact_mobile_no: string
  contact_email: string
  lng: number | string
  lat: number | string
  prov_id: string
  area_id: string
  district_id: string
  detail_addr: string
  mcc_id: number | ''

  license_code: string
  license_begin_date: string
  license_end_date: string
  license_validity_type: string
  found_date: string
  reg_prov_id: string
  reg_area_id: string
  reg_district_id: string
  reg_detail: string
  reg_capital: string
  business_scope: string
  busi_type: string
  scene_type: string

  legal_name: string
  legal_cert_type: string
  legal_cert_no: string
  legal_cert_validity_type: string
  legal_cert_begin_date: string
  legal_cert_end_date: string
  legal_addr: string

  /** The account: of the company, of its owner, or of somebody else. */
  card_type: 0 | 1 | 2
  card_name: string
  card_no: string
  open_licence_no: string
  mp: string
  bank_code: string
  branch_code: string
  bank_prov_id: string
  bank_area_id: string
  cert_type: string
  cert_no: string

  environment_pic: string[]
  goods_service: GoodsRow[]

  /** Only companies tell these. */
  receipt_name?: string
  contact_name?: string
  service_phone?: string
  legal_mobile_no?: string
  /** Only people without a licence. */
  model?: 1
  cert_validity_type?: 1
  cert_begin_date?: string
  cert_end_date?: string
}

/** A registration as it goes over the wire: lists as texts, and the discount as a rate in per cent. */
export interface SentPaper extends Omit<Paper, 'environment_pic' | 'goods_service' | 'discount'> {
  environment_pic: string
  goods_service: string
  discount?: number
  is_agent?: string
  /** The registration that it corrects. */
  reg_id?: number
}

/** What was refused, to be corrected. `auth` is what the store would go by. */
export interface StoredPaper extends Omit<SentPaper, 'is_agent' | 'reg_id'> {
  auth: Record<'lng' | 'lat' | 'agentid', string> & { discount: number; cate_id: number }
  /** The branch. */
  bank_name: string
}

/** A bank, or one of its branches. */
export interface Bank {
  id: number
  name: string
  code: string
  parent?: { code: string }
}

/** What can be read on a picture of a paper, by its kind. */
export interface Recognised {
  creditCode?: string
  companyName?: string
  businessScope?: string
  businessAddress?: string
  /** In units of ten thousand yuan: 500万元人民币. */
  registeredCapital?: string
  RegistrationDate?: string

  face?: { data?: { idNumber?: string; name?: string; address?: string } }
  /** 2016.03.01-2036.03.01, or 2016.03.01-长期. */
  back?: { data?: { validPeriod?: string } }

  cardNumber?: string
}

/** An agent names whom it is about; both as the page's address gives them. */
export interface Mandate {
  is_agent?: string
  user_id?: string
}

interface Filing {
  send: SentPaper
  data: null
}

export interface RegistrationApi {
  'GET /merch/query': { send: Mandate; data: MaybeVerify }
  /** 5 leaves it to the registration where the way to an online shop leads, 6 says why there is none. */
  'POST /merch/entryStatus': { send: Nothing; data: { status: number } }
  'GET /merch/agentLogs': { send: { page: number; type: '' }; data: AgentLog[] }
  'GET /merch/getShopData': { send: Mandate & { reg_id: number }; data: StoredPaper }
  /** With a licence, and without one. */
  'POST /merch/register': Filing
  'POST /merch/edit': Filing
  'POST /merch_indv/register': Filing
  'POST /merch_indv/updPerson': Filing

  'GET /merch/pcd': { send: { pid: 'all' }; data: CodedRegion[] }
  'GET /index/getAllGroupStore': { send: Nothing; data: ServiceGroup[] }
  /** Without `pid` these are banks, else the branches of that bank. */
  'GET /merch/bankSearch': { send: { keyword: string; pid: number }; data: Bank[] }
  /** 0 an identity card, 1 a bank card, 2 a business licence. */
  'POST /ocr/recognize': { send: { type: 0 | 1 | 2; url: string }; data: Recognised }
  /** The code by which people reach the customer service. */
  'GET /index/getWxQrcode': { send: Nothing; data: { qrcode: string } }

  /** What the user has picked on the map page: `lonlat` is longitude, comma, latitude. Nothing when it has been taken. */
  'GET /index/getPeriphery': { send: Nothing; data: { address: string; lonlat: string } | null }
  /** The pick has been taken. */
  'POST /index/setPeriphery': { send: Nothing; data: null }
}
