import type { Paged } from '.'
import type { OrderGoods } from './order'

/**
 * 0 waits for the shop, 1 the goods are to be sent back, 2 refused, 3 the platform judges, 4 refunded, 5 closed, 6 the
 * goods are on their way back, 7 the payment service has yet to pay, 8 it couldn't.
 */
export type RefundState = 0 | 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8

/** What a buyer chooses from goes over the wire by its place in these lists. */
export const refundChoices = {
  expressType: ['未收到货', '已收到货'],
  type: ['我要退款(无需退货)', '退货退款'],
  reason: ['不喜欢', '空包裹', '一直未送达', '颜色/尺码不符', '质量问题', '少件漏发', '假冒品牌'],
}

export interface RefundWish {
  expressType: number
  type: number
  reason: number
  images: string[]
  /** What the buyer adds in their own words. */
  refund_content: string
}

export interface RefundApplication extends RefundWish {
  order_id: number
  order_type: 'goods' | 'groups'
  /** The line of the order. */
  goods: number
  money: string
}

export interface Refund extends RefundWish {
  id: number
  state: RefundState
  type_text: string
  reason_text: string
  expressType_text: string
  price: string
  /** Why the shop refuses. */
  refuse_content: string
  order_type: 'goods' | 'groups'
  goods: OrderGoods
  /** How many lines the order has. */
  goods_number: number
  freight_type: number
  /** Where the goods are sent back to. */
  shopConfig: { returnName: string; returnPhoneNum: string; returnAddr: string }
  /** Who may carry them. */
  kuaidi: { name: string; code: string }[]
  express_name: string
  express_no: string
  createtime: number
  createtime_text: string
  agreetime: number
  returntime: number
  rejecttime_text: string
  completetime_text: string
  closingtime_text: string
  /** Days that the shop has to answer, the buyer to send the goods back, and the shop to take them in. */
  config: { autoagree: number; returntime: number; receivingtime: number }
}

export interface RefundRow extends Pick<Refund, 'id' | 'state' | 'type_text' | 'price'> {
  goods: Pick<OrderGoods, 'image' | 'title' | 'difference'>
  shop: { id: number; shopname: string }
}

/** What somebody did in a case, or said. */
export interface RefundEvent {
  id: number
  avatar: string
  name: string
  createtime_text: string
  content: string
}

export interface RefundApi {
  /** Both answer the number of the case. */
  'POST /corvex/refund/addApply': { send: RefundApplication; data: number }
  'POST /corvex/refund/editRefund': { send: RefundWish & { id: number; price: string }; data: number }
  'POST /corvex/refund/refundList': { send: { page: number }; data: Paged<RefundRow> }
  'GET /corvex/refund/getRefundInfo': { send: { id: string }; data: Refund }
  'GET /corvex/refund/getRefundLog': { send: { id: string }; data: RefundEvent[] }
  'GET /corvex/refund/closeRefund': { send: { id: number }; data: null }
  /** Asks the platform to judge. */
  'GET /corvex/refund/arbitrationRefund': { send: { id: number }; data: null }
  /** The goods are on their way back; the courier goes by its code. */
  'POST /corvex/refund/toExpress': {
    send: { id: number; express_no: string; express_name: string }
    data: number
  }
}
