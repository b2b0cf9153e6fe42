import type { Nothing, Paged } from '@/api'

/** Coupons that were given to somebody. */
export interface CouponTransferLog {
  id: number
  user: { nickname: string }
  money: string
  createtime: number
}

/** The user behind a public ID. */
export interface AgentInfo {
  id: number
  nickname: string
  avatar: string
}

/** Goods that were handed over for a code, or something that was paid with vouchers at the counter. */
export interface Verification {
  order_sn: string
  goods: { title: string }
  createtime: number
  user: { invite_code: string }
  money: string
  shop: { shopname: string }
  city: string
}

export interface MerchantApi {
  /** 1 is a local store, 2 a shop in the mall. Whoever has a store may have a shop besides. */
  'POST /corvex.user/isShop': {
    send: Nothing
    data: { is_shop: boolean; shop_type: number; sells_online?: boolean }
  }
  'POST /Manage/verifyLogs': { send: { page: number }; data: Verification[] }
  'GET /digital_store/couponLog': { send: { page?: number }; data: Paged<CouponTransferLog> }
  'POST /index/getAgentInfo': { send: { invite_code: string }; data: AgentInfo }
  /** The ID is the public one. */
  'POST /digital_store/sendCoupon': { send: { userId: string; money: number }; data: null }
}
