import type { Flag, Nothing } from '.'
import type { Point } from './stores'

/** The merchant behind a collection code. */
export interface ShopInfo {
  id: number
  shopname: string
  avatar: string
  /** `getRedPercent` makes the red-packet percentage of it. */
  discount: number
  /** The number that friends know the merchant by. */
  invite_Code: string
  /** The QR code of the customers' group, where there is one. */
  group_qrcode: string
  /** 5, 10 or 15; `freePercent` makes a percentage of it. */
  free_coupon_rate: number
  /** The percentage of a bill that alliance coupons pay. */
  common_coupon_rate: number
}

/** What somebody pays at a counter. */
export interface ScanPayRequest {
  shop_id: string
  /** In the browser of WeChat, or in that of Alipay. */
  trade_type: 'T_JSAPI' | 'A_JSAPI'
  /** As typed. */
  money: string
  /** Names the attempt, also when it is made again because no answer came. The server settles it once. */
  attempt: string
  is_use_red?: Flag
  /** The pay password, wherever vouchers pay. */
  pwd?: string
  mark?: string
  lat?: number | ''
  lng?: number | ''
}

/** Messages by which a cashier tells what came of a payment: nothing else in the answer says so. */
export const counterTexts = {
  /** Vouchers have paid for all of it. */ covered: '红包支付成功',
  /** An earlier try of the same attempt has. */ paidBefore: '订单已支付',
  wrongPassword: '密码错误',
  /** It is more than may be paid in a day. */ overLimit: '今日可用额度不足',
} as const

/** What to hand to the payment service, and the number of the payment: as `remark` where Alipay is to pay. */
export interface ScanPayReply {
  pay_info?: string
  logs_id?: number
  remark?: number
}

/** What came of a payment. Amounts are decimal texts. */
export interface PayResult {
  id: number
  shop: { shopname: string }
  createtime: string
  paytime_text: string
  ordersn: string
  price: string
  /** The part that vouchers have paid. */
  red_money: string
  real_price: string
  /** A fifth of the red-packet percentage. */
  discount_rate: number
  redenvelope: string
  cash: string
  active_value: number
  /** Zero until the rewards have been worked out. */
  point_money: string
  free_coupon_rate: number
  /** What it earns: a red packet, or free coupons. */
  model: 1 | 2
}

export type PayModel = Pick<PayResult, 'model' | 'real_price' | 'free_coupon_rate'>

/** Six questions; 1 is the first answer to each. */
export type Survey = Record<
  'real_buy' | 'is_cash_out' | 'is_promise' | 'is_self' | 'is_continue' | 'is_read',
  1 | 2
>

type Payment<More = unknown> = { send: ScanPayRequest & More; data: ScanPayReply }

/** The ways to pay a merchant. */
export interface CounterPayments {
  /** With vouchers alone, in the app. */
  'POST /merch_pay/payment': Payment
  'POST /merch_pay/payment2': Payment
  'POST /merch_pay/paymentV5': Payment
  'POST /merch_pay/payActive': Payment<{ active_id: 1 | 2; is_not_pay?: 1 }>
}

export interface CounterApi extends CounterPayments {
  /** The number of the merchant ends the path. */
  [shopInfo: `GET /merch/shopInfo/shopId/${string}`]: { send: { id?: string }; data: ShopInfo }
  'POST /merch_pay/redEnvelope/': { send: Nothing; data: { redenvelope: string } }
  /** Asks for more than may be paid in a day. */
  'POST /merch_pay/applyPay': { send: { shop_id: string; captcha: string; money: string }; data: null }

  /** Does the server want a few questions answered first? */
  'POST /questionnaire/check': { send: { money: number }; data: { show: boolean } }
  'POST /questionnaire/submit': { send: Survey; data: null }

  'GET /merch_pay/payResult': { send: { logid: string }; data: PayResult }
  /** WeChat's result page knows the trade number only. */
  'GET /merch_pay/wxPayResult': { send: { out_trade_no: string }; data: PayResult | '商务订单' }
  /** Claims the activity value of a payment: `msg` tells what came of it. */
  'GET /user/getActiveValue': { send: Point & { pay_id: string }; data: null }
  'GET /merch_pay/getPayModel': { send: { out_trade_no: string }; data: PayModel }

  /** Does what this Alipay account earns go to an account of the app? */
  'POST /corvex/user/checkBindWxStatus': { send: Nothing; data: { isBind: boolean } }
  /** The account with this ID, or an empty record. */
  'POST /corvex/user/checkWxId': {
    send: { wxId: string }
    data: { id?: number; avatar?: string; nickname?: string } | null
  }
  'POST /corvex/user/bindWxId': { send: { wxId: string }; data: null }
  /** A picture that tells how to get an account. */
  'POST /merch_pay/poster': { send: { shop_id: string }; data: string }
}
