import type { Flag, Nothing, Paged } from '.'

/** A store has two codes on its counter: what is paid with the first earns red packets, with the second free coupons. */
export type CodeModel = 1 | 2

/** What has come in today, and who the store's regulars are. Amounts are decimal texts. */
export interface ConsoleRecord {
  avatar: string
  shopname: string
  today_total_money: string
  today_count: number
  today_user: number
  today_cash_money: string
  /** Paid with vouchers. */
  today_red_money: string
  /** People who have paid here, and what the owner earns with whatever they buy elsewhere. */
  fans_num: number
  fans_today_money: string
  fans_total_money: string
  /** Who helps behind the counter. */
  cashier: { avatar: string; nickname: string } | null
}

/** What a customer has paid. */
export interface LedgerOrder {
  ordersn: string
  paytime_text: string
  price: string
  /** The part that vouchers have paid. */
  red_money: string
  /** What the store gets of it. */
  settlement_price: string
  mark: string
}

/** Dates as people choose them (2024-3-5), or nothing. */
export interface Range {
  start_time: string
  end_time: string
}

/** Something that a purchase of a customer has earned elsewhere. */
export interface CustomerIncome {
  id: number
  ordersn: string
  memo: string
  money: string
  createtime: number
}

/** Somebody who has paid here. */
export interface Customer {
  user: { id: number; avatar: string; nickname: string; prevtime_text: string; level_id: number }
}

/** What a store tells about itself. A save changes only the fields that it sends. */
export interface StoreSetting {
  avatar: string
  shopname: string
  business_time: string
  is_free_park: Flag
  is_wifi: Flag
  is_outward: Flag
  is_charging: Flag
  /** Takings are announced. It is kept for the owner; nothing reads it yet. */
  is_open_income: Flag
  /** Three pictures at most. */
  store_environment: string[]
  /** The QR code of the customers' group. */
  group_qrcode: string
  service_phone: string
  prov_id: number
  prov_name: string
  city_id: number
  city_name: string
  area_id: number
  area_name: string
  lng: string
  lat: string
  detail_addr: string
  bio: string
  /** Of the price: what customers save, what alliance coupons may pay, and which free coupons come with it. */
  rate: number | ''
  common_coupon_rate: number
  free_coupon_rate: number
  /** The older red packets of a store: from which amount on, how much, and how often for the same person. */
  min_pay: string
  use_money: string
  user_num: string
}

export interface StoredSetting extends Omit<StoreSetting, 'rate'> {
  /** The rate. Older records hold what is left of ten parts of the price: 9.5 for 5 %. */
  discount: number | string
  use_coupon_rate: number
  /** What there is to try for free. */
  free_goods_title: string | null
}

/** What a store shows of its goods. */
export interface StoreGoods {
  id: number
  shop_id: number
  title: string
  thumb: string
  option: string
  market_price: string
  /** To be tried for free, or recommended. */
  type: 1 | 2
  /** Waits for review, shown, taken off. */
  status: 0 | 1 | 2
}

export type GoodsForm = Pick<StoreGoods, 'title' | 'thumb' | 'option'> &
  Partial<Pick<StoreGoods, 'market_price' | 'type'>>

export interface ConsoleApi {
  /** Without a model: both codes. */
  'GET /Manage/index': { send: { model?: CodeModel }; data: ConsoleRecord }
  'POST /manage/setCashier': { send: { cashier_id: string }; data: null }

  'POST /Manage/ledgerV2': {
    send: Range & { page: number; time: number | ''; model: CodeModel }
    /** `count` is the turnover of all of them. */
    data: { count: string; list: Paged<LedgerOrder> }
  }
  'GET /Manage/ledger': { send: { page: number }; data: Paged<LedgerOrder> }
  'GET /Manage/ledgerMoney': {
    send: { model?: CodeModel }
    data: { today_money: string; total_money: string } | null
  }
  /** The picture of a code: that of the gift code by type 1. */
  'GET /Manage/qrcode': { send: { type?: string }; data: { qrcode_image: string } }
  /** All, or today's. */
  'GET /Manage/logs': { send: { page: number; type: string }; data: Paged<CustomerIncome> }
  'GET /Manage/customer': { send: { page: number }; data: Paged<Customer> }

  'GET /Manage/setting': { send: Nothing; data: StoredSetting }
  'POST /Manage/setting': { send: Partial<StoreSetting>; data: null }
  'POST /Manage/setRate': { send: { rate: number }; data: null }
  'POST /Manage/setRate2': {
    send: Partial<Pick<StoreSetting, 'common_coupon_rate' | 'free_coupon_rate'>>
    data: null
  }

  'POST /Manage/goodsList': { send: { page: number }; data: StoreGoods[] }
  'POST /Manage/addGoods': { send: GoodsForm; data: null }
  'POST /Manage/editGoods': { send: GoodsForm & { goodsid: number }; data: null }
  'POST /Manage/deleteGoods': { send: { goodsid: number }; data: null }
}
