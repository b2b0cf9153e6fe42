import type { Nothing } from '.'

/**
 * What can be paid for: `business` is software for merchants, `buy_num` quotas, `recharge` are live coins, `topup` is
 * money for one's own balance, `stored` value at a shop.
 */
export type OrderType =
  'goods' | 'groups' | 'level' | 'business' | 'buy_num' | 'recharge' | 'mobile' | 'power' | 'topup' | 'stored'

/** A placed order, as the cashier takes it. */
export interface PayableOrder {
  order_id: number
  order_no: string
  pay_no: string
  price: string
  type: OrderType
}

/**
 * What begins a payment in the browser of WeChat or Alipay is refused with this code until the server knows whose account
 * there is to pay. It learns that from `POST /corvex/user/third`.
 */
export const unknownPayer = 4001

export interface PayApi {
  'POST /corvex/pay/getBalance': { send: Nothing; data: string }
  'POST /corvex/pay/getPay': {
    send: { order_id: number; order_type: OrderType }
    data: {
      token: string
      price: string
      order_type: OrderType
      order_no: string
      pay_no: string
      order_id: number
    }
  }
  /**
   * Begins a payment. `order_sn` is the `order_no` of an order, or those of several, joined by ",". The payment service gets
   * the answer as it is.
   */
  'POST /pay/payment': {
    send: { order_sn: string; order_type: OrderType } & (
      { type: 'alipay'; method: 'A_NATIVE' } | { type: 'wechat'; method: 'APP'; pay_type?: 1; status?: 1 }
    )
    data: string
  }
  /** Settles the orders under the token that deductions have covered. */
  'POST /corvex/pay/payment': {
    send: {
      order_type: 'order' | 'groups'
      type: 'red'
      method: 'app'
      code: null
      order_id: number
      token: string
    }
    data: null
  }
  /** Pays for a membership level with points. */
  'POST /pay/pointsPay': { send: { order_sn: string }; data: null }
  /**
   * Code 0 until the money has come for each of these orders, then the red packet that they earned. With `free_commission`
   * 1 beside `data`, there is none to show.
   */
  'POST /callback/checkOrder': {
    send: { order_sn: string; order_type: OrderType | 'order' }
    data: { grossProfit: string }
  }
}
