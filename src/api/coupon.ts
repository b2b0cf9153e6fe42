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
}
