import type { Flag, Nothing, Paged } from '.'
import type { Address } from './address'
import type { Coupon } from './coupon'
import type { GroupType, Ladder } from './groups'
import type { PayableOrder } from './pay'

/**
 * 1 to be paid, 2 paid, 3 shipped, 4 received, 5 refunded, 6 completed, 7 closed. 0 and 8 are the app's own: paid for
 * here, and the server has yet to hear of it; and a group buy that waits for its team.
 */
export type OrderState = 0 | 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8

/** 0 none, 1 under way, 2 to be sent back, 3 refunded, 4 closed, 5 refused. */
export type RefundStatus = 0 | 1 | 2 | 3 | 4 | 5

export interface OrderGoods {
  id: number
  goods_id: number
  image: string
  title: string
  /** The chosen variant as one text. */
  difference: string
  price: string
  number: number
  /** What the row cost in money, without its freight. */
  actual_payment: string
  freight_price: string
  discount_price: string
  redpacket_price: string
  free_coupon: string
  refund_id: number
  refund_status: RefundStatus
  /** Group buys only, as all that follows. */
  group_type?: GroupType
  people_num?: number
  group_price?: string
  /** Its team, once there is one. */
  group_no?: string
}

/** Amounts of money, but for the counts of free coupons. */
export interface OrderPay {
  /** The goods alone. In the free mall, without what free coupons pay. */
  order_price: string
  freight_price: string
  discount_price: string
  /** Consumption vouchers. */
  redpacket_price: string
  /** Free coupons. */
  coupons_price: string
  /** What the free mall adds for a far-off address, in free coupons. */
  supplier_freight_price: string
  /** What is left to pay after all that: goods and freight, less the discount and what vouchers or coupons cover. */
  price: string
  /** The same once it has been paid; until then "0.00". */
  actual_payment: string
  /** The number of the payment, at its service. */
  pay_no: string
  /** 0 balance, 1 WeChat, 2 Alipay, 3 vouchers or coupons. */
  pay_type: number
}

export interface Order {
  id: number
  order_no: string
  state: OrderState
  shop_id: number
  shop: { shopname: string }
  goods: OrderGoods[]
  pay: OrderPay
  /** Region and street in one text, its parts separated by "/". */
  address: { name: string; mobile: string; address: string; address_name: string }
  /** The latest step of the parcel. */
  logistics: { status: string; context: string; time: string }
  /** With 2, the freight comes back with each line that is refunded, otherwise only where there is no other line. */
  freight_type: number
  /** Group buys only. */
  createtime?: number
  /** The team that a group buy was for took nobody any more, so it has begun a new one. */
  is_new_team?: boolean
  createtime_text: string
  paymenttime: number
  paymenttime_text: string
  delivertime: number
  delivertime_text: string
  taketime: number
  taketime_text: string
  dealtime_text: string
  /** Seconds left to pay. */
  canceltime: number
  /** Days until the next step comes by itself. */
  config: { receiving: number; comment: number; /** Group buys only. */ cancel?: number }
  /** Only orders that are picked up have one. */
  verifycode: string
  is_verify: Flag
  verify_time: number
}

/** What the shopper wants to buy. */
export interface CheckoutItem {
  goods_id: number
  number: number
  sku_id: number
}

/** Its `id` is 0 when there is none. */
export type CheckoutAddress = Pick<
  Address,
  'id' | 'name' | 'mobile' | 'province' | 'city' | 'district' | 'address'
>

export interface CheckoutProduct {
  id: number
  shop_id: number
  title: string
  image: string
  sku: { id: number; price: string; difference: string[]; /** Group buys only. */ market_price?: string }
  number: number
  freight_id: number
  /** What one costs in the free mall, in free coupons. */
  min_price: string
  /** Group buys only, as all that follows. */
  groupType?: GroupType
  ladder?: Ladder
  groups_id?: number
}

/** The server chooses the coupon that saves most at a shop, and uses it up with the order. */
export interface CheckoutCoupon extends Coupon {
  choice?: Flag
  saved: string
}

export interface CheckoutShop {
  shop_id: number
  shop_name: string
  products: CheckoutProduct[]
  freight: { price: string; /** Group buys only. */ name?: string }
  /** The goods alone. */
  order_price: string
  /** What a coupon takes off goods and freight. */
  discount_price?: string
  coupon?: CheckoutCoupon[]
  /** What the shopper writes to the shop. */
  remarks?: string
  /** Group buys only: pieces, and what they cost with their freight. */
  number?: number
  sub_price?: string
}

export interface CheckoutTotals {
  allnum: number
  /** What is left to pay; the number 0 while nothing has been priced. */
  allsub: string | 0
  use_redpacket: string
  use_coupons: string
  /** Group buys only. */
  use_vouchers?: string
}

export interface Checkout {
  token: string
  addressData: CheckoutAddress
  orderData: { lists: CheckoutShop[]; statis: CheckoutTotals }
}

/** What is to pay besides money. What it covers wholly is settled by `POST /corvex/pay/payment`. */
export interface Deductions {
  /** Consumption vouchers (`green_point`), for a whole order or not at all. Red packets in group buys. */
  is_use_red: Flag
  /** Consumption vouchers in group buys. The mall always sends 0. */
  is_use_vouchers: Flag
  /** Free coupons, in the free mall. */
  is_use_free_coupon: Flag
}

/** What is ordered from a shop. Each way to buy tells something else of its products besides. */
export interface Placed<More> {
  shop_id: number
  remarks?: string
  coupon_id: 0
  products: (CheckoutItem & { freight_id: number } & More)[]
}

/** With who buys, for goods that ask for it. */
export type PlacedShop = Placed<{ name: string; id_card: string }>

export interface OrderApi {
  /**
   * Prices what the shopper wants, for the default address unless one is named. Whoever is refused is led to their
   * addresses.
   */
  'POST /corvex/order/getOrderGoodsList': {
    send: Deductions & { data: CheckoutItem[]; address_id?: number; dispatch_type: Flag }
    data: Checkout
  }
  /**
   * Places one order a shop. The token is that of the prices that the shopper has seen. Where no answer has come, the app
   * sends the same once more, and gets the same orders.
   */
  'POST /corvex/order/addOrder': {
    send: Deductions & {
      order: { lists: PlacedShop[]; address_id: number | '' }
      token: string
      liveid: string
      /** 0 by express, 1 picked up. */
      dispatch_type: Flag
    }
    data: { token: string; list: PayableOrder[] }
  }
  /** State 0 asks for all. */
  'GET /corvex/order/getOrderList': { send: { state: number; page: number }; data: Paged<Order> }
  'GET /corvex/order/getOrderInfo': { send: { id: string }; data: Order }
  /** What was lately exchanged in the free mall, told in a line each. */
  'POST /corvex/order/getOrderShowList': { send: Nothing; data: { data: { avatar: string; desc: string }[] } }
  /** How many orders wait for what. */
  'GET /index/getMyorderNum': {
    send: Nothing
    data: {
      pendingPaymentNum: number
      waitingForShipmentNum: number
      waitingForReceivedNum: number
      afterSalesNum: number
    }
  }
  'POST /corvex/order/cancelOrder': { send: { id: number }; data: null }
  'POST /corvex/order/delOrder': { send: { id: number }; data: null }
  'POST /corvex/order/confirmOrder': { send: { id: number }; data: null }
  'POST /corvex/order/editOrderAddress': { send: { id: number; address_id: number }; data: null }
}
