import type { Nothing } from '.'
import type { UserInfo } from './user'

/** Somebody who was made a member with one of the user's quotas. */
export interface Activation {
  user: Pick<UserInfo, 'avatar' | 'nickname'>
  createtime: string
}

/** Quotas that were bought, and how many there were before and after. */
export interface QuotaPurchase {
  order_sn: string
  money: string
  before_num: number
  after_num: number
  pay_time: string
}

/** Software for merchants, and the quotas with which they make others members. */
export interface BusinessApi {
  /** Orders a class of the software: 1, 2 or 3. The first costs nothing and counts at once, the last is for a region. */
  'POST /level/buyBusiness': {
    send: {
      id: number
      province_id?: number | string
      city_id?: number | string
      area_id?: number | string
    }
    data: { order_sn: string }
  }
  /** Begins the payment for it, in the browser of WeChat or in that of Alipay. */
  'POST /pay/pay': {
    send: { order_sn: string; trade_type: 'T_JSAPI' | 'A_JSAPI' }
    data: { pay_info: string }
  }

  /** Refused to whoever may not use quotas. */
  'POST /corvex/user/activationInfo': { send: Nothing; data: { total: number; list: Activation[] } }
  'POST /corvex/user/activationUser': { send: { mobile: string }; data: null }
  /** What a batch of quotas costs. */
  'GET /level/getBuyNumPrice': { send: Nothing; data: string }
  'POST /level/buyNum': { send: Nothing; data: { order_sn: string } }
  'GET /level/getMyBuyNumLog': { send: Nothing; data: QuotaPurchase[] }
}
