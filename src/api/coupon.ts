import type { Paged } from '.'
import type { GoodsCard } from './product'
import type { Shop } from './shop'
import type { IncomeLog } from './wallet'

/** A shop's coupon: money off, a rate, free freight, or one of the first two for members ("vip"). */
export interface Coupon {
  id: number
  type: 'reduction' | 'discount' | 'shipping' | 'vip'
  /** What a member coupon behaves as. */
  usertype: 'reduction' | 'discount' | ''
  type_text: string
  name: string
  price: string
  /** The order amount from which it applies. */
  limit: string
  /** Up to 10 in tenths of the price, above in hundredths. */
  discount: string
  /** Valid between two dates, or for `validity` days after the claim. */
  pretype: 'fixed' | 'appoint'
  startdate: string
  enddate: string
  validity: number
  /** How many were issued; "-1" for any number. */
  grant: string
  surplus: number
  /** How many one person may claim; 0 for any number. */
  drawlimit: number
  /** Where it can be claimed: held already. Among one's own: 1 unused, 2 used, 3 expired. */
  state: boolean | 1 | 2 | 3
  shop_id: number
}

/** A coupon of one's own; `createtime` is when it was claimed. */
export interface OwnCoupon extends Coupon {
  createtime: number
  shop: Pick<Shop, 'shopname'>
}

/** A purchase that brought or took coupons that pay like money. */
export interface CouponLog {
  id: number
  ordersn: string
  /** Of the shop. */
  avatar: string
  shopname: string
  createtime: number
  /** What it was for. */
  memo: string
  /** With a minus before what was spent. */
  money: string
}

export interface CouponApi {
  /** What a shop offers for these goods at this amount. */
  'POST /corvex/coupon/query': {
    send: {
      shop_id: number
      goods_id: number | number[]
      shop_category_id: number | number[]
      price: string
    }
    data: Coupon[]
  }
  'POST /corvex/coupon/receive': { send: { id: number }; data: { id: number; msg: string } }
  'GET /corvex/coupon/getMyList': { send: { state: 1 | 2 | 3; page: number }; data: Paged<OwnCoupon> }
  /** A coupon, and the goods that it is good for. */
  'GET /corvex/coupon/apply': {
    send: { id: string; page: number }
    data: { coupon: Coupon; goods: Paged<GoodsCard> }
  }
  /** The deduction vouchers for the mall, and what became of them. */
  'POST /corvex.user/getMyVouchers': {
    send: { page: number }
    data: { total: string; list: IncomeLog[] } | null
  }
  /** Alliance coupons, which local stores take. */
  'POST /user/commonCouponLogs': { send: { page: number }; data: Paged<CouponLog> }
  /** Free coupons, which the free mall takes. */
  'POST /user/freeCouponLogs': { send: { page: number }; data: Paged<CouponLog> }
}
