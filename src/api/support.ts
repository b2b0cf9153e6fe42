import type { Paged } from '.'
import type { GoodsCard } from './product'

/** The phone and the app on it, as far as they tell. */
export interface Device {
  language: string
  /** Who made the phone. */
  brand: string
  model: string
  /** Its system, with the version. */
  system: string
  platform: string
  /** When the app was started, and when it stood there, in ms. */
  startupTime: number
  launchLoadedTime: number
  /** What the app runs in. */
  kitVersion: string
  innerVersion: string
  versionCode: string
  version: string
  origin: string
}

/** What a user thinks of the app. */
export interface Feedback {
  /** Stars, 0 for none. */
  score: number
  content: string
  images: string[]
  /** How to reach them, if they like. */
  contact: string
}

/** What is reported: a user, goods, a shop, or goods that people buy together. */
export const reportKinds = ['用户', '商品', '店铺', '拼团']

/** What people pass on to friends goes by the kind of group buys, whatever it is. The form calls it by its name. */
export const sharedThings = { material: '素材', deal: '商品', order: '订单', level: '会员' }

export const reasons = [
  '虚假交易',
  '诈骗欺诈',
  '收到空包裹',
  '假冒盗版',
  '泄露信息',
  '违禁物品',
  '未按成交价交易',
  '未按约定时间发货',
  '垃圾营销',
  '涉黄信息',
  '不实信息',
  '人身攻击',
  '违法信息',
  '诈骗信息',
]

export interface Complaint {
  /** The place in `reportKinds`, as the address said it. */
  type: number | string
  complaint_user_id: number
  complaint_shop_id: number
  complaint_goods_id: number
  images: string[]
  content: string
  /** The place in `reasons`. */
  reason: number
}

interface Row {
  id: number
  createtime: number
  content: string
  images: string[]
  /** What the platform has answered, if it has. */
  receipt: string
}

export interface FeedbackRow extends Row {
  score: number
  status_text: string
}

export type ReportedGoods = Pick<GoodsCard, 'id' | 'image' | 'title' | 'price'> &
  Partial<Pick<GoodsCard, 'shop_id'>>

export interface ComplaintRow extends Row {
  type: number
  /** "hidden" once it is settled. */
  state: 'normal' | 'hidden'
  state_text: string
  reason_text: string
  /** Of kind 1 and of kind 3. */
  goods?: ReportedGoods | null
  groups?: ReportedGoods | null
}

export interface SupportApi {
  'POST /corvex/feedback/add': { send: Feedback & { device?: Device }; data: null }
  'GET /corvex/feedback/lists': { send: { page: number }; data: Paged<FeedbackRow> }
  'POST /corvex/complaint/add': { send: Complaint; data: null }
  'GET /corvex/complaint/lists': { send: { page: number }; data: Paged<ComplaintRow> }
}
