import type { Flag, Nothing } from '.'
import type { PayoutFrame } from './frames'
import type { Live } from './live'
import type { GoodsCard } from './product'
import type { UserInfo } from './user'

/** Somebody who has won a red packet. */
export interface Winner {
  user?: Pick<UserInfo, 'avatar' | 'nickname'>
  redpacket: string
}

/** Somebody who has got a subsidy, and what to say about it. */
export interface Subsidy {
  user?: Pick<UserInfo, 'avatar' | 'nickname'>
  redpacket: string
  text: string
}

/** What was earned by being active. */
export interface ActiveNotice {
  id: number
  bonus_amount: string
  is_read: Flag
}

/** A picture over the home tab; the second one is for when a live room is on air. */
export interface HomeAdvert {
  image: string
  live_image: string
}

export interface HomeApi {
  /** How often people all over the country have bought something. */
  'POST /index/getBuyNums': { send: Nothing; data: { index_buy_num: number } }
  'GET /corvex/page/businessGoods': { send: { ids: string }; data: GoodsCard[] }
  'GET /index/getDovenaList': { send: Nothing; data: Winner[] }
  /** Who has grabbed this week's red packets. */
  'GET /redpacket/list': { send: Nothing; data: Winner[] }
  'GET /subsidy/indexCarousel': { send: Nothing; data: Subsidy[] }

  /** The shop owner whose message waits to be told of, or 0. */
  'GET /corvex/chat/shopMsgCount': { send: Nothing; data: { from_id: number } }
  /** What the platform has to say and the user hasn't seen, the latest first. */
  'GET /index/systemNotice': { send: Nothing; data: { id: number; title: string }[] }
  'POST /index/readMsg': { send: { msgId: number }; data: null }
  'GET /index/activeValueNotice': { send: Nothing; data: ActiveNotice | null }
  'GET /index/readActiveValue': { send: { msgId: number }; data: null }
  'GET /index/ad': { send: Nothing; data: { ad: HomeAdvert | null; live: Live | null } }
  /** 1 asks the user for an account that earnings can be paid out to. */
  'GET /corvex.user/isShow': { send: Nothing; data: Flag }
  'GET /level/queryConfirmstatus': { send: Nothing; data: { is_show: boolean } }
  /** The user has seen what was paid out. */
  'POST /index/delRedis': { send: { type: PayoutFrame['message']['type'] }; data: null }
}
