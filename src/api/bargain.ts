import type { Nothing } from '.'
import type { UserInfo } from './user'

/** Which friends open: the packet that a member has, or one that came with an order. Each campaign pays on its own. */
export type Campaign = '/bargain' | '/bargain_goods'

/** The red packet that somebody shares with friends. */
export interface SharedPacket {
  shareCode: string
  /** What can be grabbed from it. */
  price: string
  /** What it has brought its owner so far. */
  bargain_price: string
  user_id: number
  user: Pick<UserInfo, 'id' | 'avatar' | 'nickname'>
  /** The owner's store, or 0. */
  shop_id: number
}

/** Somebody who has just got something. */
export interface GainRecord {
  avatar: string
  nickname: string
  createtime: number
  /** A new partner (1), a part of a red packet (2), a subsidy for shopping (3) or for phone bills (4 and 5). */
  type?: number
  /** WeChat (1) or Alipay (2). */
  pay_type?: number
  /** What was grabbed. */
  bargain_price: string
  /** What the subsidy was. */
  redpacket: string
}

interface Records {
  send: Nothing
  data: { records?: GainRecord[] }
}

interface Detail {
  send: { share_code: string }
  data: {
    shareOrder?: SharedPacket
    /** The asker has had a part of it. */ isGet?: boolean
    records?: GainRecord[]
  }
}

interface Grab {
  send: { share_code: string }
  data: { money: string }
}

/** How many people have been paid. */
interface Count {
  send: Nothing
  data: { count: number }
}

export interface BargainApi {
  'GET /bargain/redCount': Count
  'GET /bargain_goods/redCount': Count
  /** The member's own, as soon as there is one. */
  'POST /bargain/redpacket': { send: Nothing; data: Detail['data'] }
  'POST /bargain/detail': Detail
  'POST /bargain_goods/detail': Detail
  /** Each person gets a part once. */
  'POST /bargain/bargain': Grab
  'POST /bargain_goods/bargain': Grab
  /** What was grabbed last. */
  'GET /bargain/list': Records
  /** The same, with new partners and subsidies. */
  'GET /bargain/list3': Records
}
