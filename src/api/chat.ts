import type { Nothing, Paged } from '.'
import type { OrderGoods, OrderState } from './order'

/** The card of a product that a conversation is about. */
export interface ChatGoods {
  id: number
  title: string
  image: string
  price: string
  min_price?: string
  max_price?: string
}

export interface ChatOrder {
  id: number
  order_no: string
  state: OrderState
  goods: Pick<OrderGoods, 'image' | 'title' | 'price' | 'number' | 'difference' | 'refund_status'>[]
  min_price?: string | 0
  max_price?: string | 0
}

/** What a message holds, by its kind. */
export interface Contents {
  text: { text: string }
  /** The picture's own width and height in px. */
  img: { url: string; w: number; h: number }
  /** Whole seconds, and the address of the mp3. */
  voice: { length: number; url: string }
  goods: ChatGoods
  order: ChatOrder
}

/** What only the customer service says, but for `emoj`: words with faces. */
export interface ServiceContents {
  emoj: { text: string }
  list: Question[]
  /** HTML. */
  article: { id: number; title: string; content: string }
  /** Said once, and not kept. */
  end: string
}

/** Something that many people ask. */
export interface Question {
  id: number
  title: string
  /** Asks it. */
  keywords: string
}

type AnyContents = Contents & ServiceContents

export type Message = {
  [Kind in keyof AnyContents]: {
    type: Kind
    content: AnyContents[Kind]
    send_type?: number
    /** The pictures of the faces in the text, in their order. */
    iconArr?: string[]
  }
}[keyof AnyContents]

/** A message on the gateway and in the history. */
export interface ChatFrame {
  /** The server's number in the history, above all earlier ones; on the way there, one that the page gave. */
  id: number
  /** `sys` stands in the history for a message that was withdrawn. */
  type: 'chat' | 'service' | 'sys'
  /** The user who is to get it. */
  to_id: number
  /** Who has said it: a user, with the shop that they speak for. */
  form: { id: number; name: string; avatar: string; shop_id?: number }
  message: Message
  createtime: number
  updatetime?: number
}

/** A row of the conversation list. */
export interface ChatSession {
  /** Opens the conversation: a shop, or a user where `status` is 1. */
  id: number
  user_id: number
  name: string
  avatar: string
  /** What was said last, as `previewOf` puts it. */
  content: string
  /** Messages that the user hasn't seen. */
  count: number
  createtime: number
  status?: number
}

export interface ChatApi {
  /** Ties a gateway connection to the session; what it answers is kept as the client id. */
  'POST /corvex/chat/shake': { send: { client_id: string }; data: string }
  'GET /corvex/chat/lists': { send: Nothing; data: ChatSession[] }
  /** How many messages of the customer service wait. */
  'POST /corvex/chat/getNoReadService': { send: Nothing; data: number }
  /** Takes a conversation off the list. `id` is the other's user id, here and in `clear`. */
  'POST /corvex/chat/del': { send: { id: number }; data: null }
  /** Marks a conversation read. */
  'POST /corvex/chat/clear': { send: { id: number }; data: null }
  /** Marks everything read, notices too. */
  'POST /corvex/chat/read': { send: Nothing; data: null }
  /**
   * Whom an address means: `status` says whether `id` is a shop (empty), a user (1) or a shop's owner (2). Messages go to
   * the `user_id` in the answer.
   */
  'POST /corvex/chat/getShopChat': {
    send: { id: string; type: 'chat'; status: string }
    data: { user_id: number; id: number; shopname: string; avatar: string; isOnline: 0 | 1 }
  }
  /** The newest messages are on the first page. */
  'POST /corvex/chat/history': { send: { to_id: number; page?: number }; data: Paged<ChatFrame> }
  /** What the user has looked at in a shop, the latest first. */
  'POST /corvex/product/getBrowsingToShop': { send: { shop_id: number }; data: { goods: ChatGoods | null }[] }
  'POST /corvex/order/getOrderListToShop': { send: { shop_id: number }; data: ChatOrder[] }
  /** Who speaks for the customer service; 0 until the user has turned to it. */
  'GET /corvex/chat/getAdminId': { send: Nothing; data: number }
  /** Turns to it. The greeting comes over the gateway. */
  'POST /corvex/chat/hello': { send: { id: 1; type: 'service'; form_id: number }; data: null }
  /** Says something to it; 0 when that wasn't taken. */
  'POST /corvex/chat/service': { send: ChatFrame; data: number }
  'GET /corvex/chat/readService': { send: Nothing; data: null }
  /** Withdraws a message of one's own. */
  'POST /corvex/chat/deleteMsg': { send: { msg_id: number }; data: null }
}

/** Stands in the place of what somebody has taken back. */
export const withdrawn = '对方撤回一条消息!'

const previews: Partial<Record<Message['type'], string>> = {
  img: '[图片消息]',
  voice: '[语音消息]',
  goods: '[商品消息]',
}

/** A message in one line. */
export const previewOf = ({ type, content }: Message) =>
  type === 'text' ? content.text : (previews[type] ?? '[未知类型消息]')
