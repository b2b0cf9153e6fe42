import type { ChatFrame } from './chat'

/** Money that was paid out. */
export interface PayoutFrame {
  type: 'redis'
  message: {
    /** What for: the user's own refuelling or phone bill, or that of somebody whom they brought. */
    type: 'czb' | 'czb_pid' | 'mobile' | 'mobile_pid' | 'redis'
    title: string
    money: string
    avatar: string
    nickname: string
    /** The channel: "wechat", "alipay" or the balance. */
    types: string
  }
}

export interface WarehouseFrame {
  type: '_shop_warehouse'
  money: string
  avatar: string
  nickname: string
  /** 1 WeChat, 2 Alipay, others vouchers. */
  pay_type: number
  /** Where it comes from. */
  desc: string
  /** Right now, unless it is told. */
  createtime?: number
}

/** Something that happened in a live room. */
export interface LiveFrame {
  type: 'live' | 'gift'
  /** The room's `liveid`, as number or text. */
  group: number | string
  online: number
  like: number
  form: { id: number; nickname: string }
  /**
   * "msg", "seek", "follow" and "review" are shown with their text. "coming" greets somebody, "like" is a heart, "update"
   * brings other goods (`RoomGoods[]`). "publish" tells that the stream has begun, "publish_done" that it has broken off,
   * and "end" that the broadcast is over.
   */
  message: { type: string; text: string; data?: unknown }
  gift?: { quantity: number; goods: { effects_file: string } }
}

/** Everything that the gateway sends. */
export type Frame =
  | { type: 'ping' }
  | { type: 'init'; client_id: string }
  | (ChatFrame & { type: 'chat' | 'service' })
  | { type: 'order' | 'notice'; title?: string; content?: string }
  | PayoutFrame
  | WarehouseFrame
  | LiveFrame
