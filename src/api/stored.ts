/** Value that a shop sells ahead. The rates are in per cent of the amount. */
export interface RechargeGoods {
  id: number
  money: string
  /** Offers stand in this order. */
  weight: number
  /** Shopping vouchers, red packet and free coupons that come with it. */
  goods_coupon_rate: number
  green_point_rate: number
  free_coupon_rate: number
}

export interface RechargeInfo {
  shopname: string
  createtime: string
  paytime: string
  ordersn: string
  money: string
  redpacketMoney: string
  freeMoney: string
  buyMoney: string
}

export interface StoredApi {
  'POST /shop_recharge/goods': { send: { shop_id: string }; data: RechargeGoods[] }
  /** What it brings goes to the account with the public ID `uid`, if one is given. */
  'POST /shop_recharge/recharge': {
    send: { shop_id: string; goods_id: number; uid?: string }
    data: { id: number; ordersn: string }
  }
  'POST /shop_recharge/pay': {
    send: { trade_type: 'T_JSAPI' | 'A_JSAPI'; order_id: number }
    data: { pay_info: string }
  }
  /** WeChat's result page knows the trade number only. */
  'GET /shop_recharge/wxPayResult': { send: { out_trade_no: string }; data: RechargeInfo }
  'GET /shop_recharge/payResult': { send: { ordersn: string }; data: RechargeInfo }
}
