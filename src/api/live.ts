import type { Flag, Nothing } from '.'
import type { GoodsCard } from './product'

/** A broadcast of a shop: announced, on air, or recorded. */
export interface Live {
  id: number
  /** What its frames, messages and orders go by. */
  liveid: number | string
  /** 0 about to begin, 1 on air, 2 over, 5 announced. */
  state: number
  /** Where it can be watched, joined by ",": the small picture first, the whole one fourth. */
  liveurl: string
  /** Empty until the recording is there. */
  recordurl: string
  like: number
  views: number
  image: string
  content: string
  shop: { id: number; avatar: string; shopname: string }
  /** Who hasn't named the password yet gets no way to watch it. */
  locked?: boolean
}

/** A live room as whoever is in it gets it. */
export interface Room extends Live {
  isFollow: boolean
  find_shop_user: { user_no: string }
  goods: RoomGoods[]
}

export type RoomGoods = Pick<GoodsCard, 'id' | 'image' | 'title' | 'price'>

export interface Gift {
  id: number
  name: string
  image: string
  /** In coins. */
  price: number
  /** Its animation, a path on the storage. */
  effects_file: string
}

/** Who has given most. */
export interface Giver {
  avatar: string
  anchor_name: string
  total_gold: number
}

/** A shop that its owner can go on air for. */
export interface Stage {
  id: number
  shopname: string
  avatar: string
  categoryList: { id: number; name: string }[]
}

/** A broadcast as it was announced. */
export interface Foreshow extends Pick<Live, 'id' | 'state' | 'content' | 'image'> {
  shop_id: number
  shopname: string
  /** Whoever asks may begin it. */
  is_self: Flag
  /** When it begins, in Unix seconds. */
  preview_time: number
}

/** What an anchor begins or announces. */
export interface Start {
  content: string
  image: string
  goods_ids: number[]
  /** 1 right now, 2 at a later time. */
  type: 1 | 2
  /** "2026-03-05 20:00:00", where it is announced. */
  preview_time: string
  from: string
  /** What had been announced. */
  live_id: string
}

/** Who has a room open in several tabs is in its group as long as one of them is. */
interface Tab {
  tab: string
}

export interface LiveApi {
  'GET /corvex.live/index': { send: { page: number }; data: Live[] }
  /** A locked room is refused, with `locked` beside the reason. */
  'GET /corvex/live/play': { send: { id: string }; data: Room }
  /** Names the password of a room. */
  'POST /corvex.live/enter': { send: { id: number; password: string }; data: null }
  'POST /corvex.live/joinGroup': { send: { liveid: Live['liveid'] } & Tab; data: null }
  /** `rtmp` is the anchor. */
  'GET /corvex/live/unload': { send: { group: Live['liveid']; type: 'play' | 'rtmp' } & Tab; data: null }
  'GET /corvex/live/leaveGroup': { send: { group: Live['liveid']; type: '' } & Tab; data: null }
  'GET /corvex/live/send': { send: { message: string; group: Live['liveid'] }; data: null }
  'GET /corvex/live/like': { send: { id: string }; data: null }
  /** Asks the anchor to tell more about the goods at this place, from 1. */
  'GET /corvex/live/seek': { send: { group: Live['liveid']; goods_index: number }; data: null }
  'GET /corvex/live/follow': { send: { user_no: string; group: Live['liveid'] }; data: null }
  /** Ends the room when its anchor asks. For all others it sums up what has been, if anything. */
  'GET /corvex/live/endLive': { send: { id: string }; data: (Live & { goodsnum: number }) | null }
  'GET /corvex.live/detail': { send: { liveid: string }; data: Foreshow }
  /** Pieces of the stream go to `pushurl`, an address or a path on the streams' server. */
  'POST /corvex/live/startLive2': { send: Start & Tab; data: Live & { pushurl: string } }
  'GET /corvex/live/getIsLive': { send: Nothing; data: Stage[] }
  /** What the asker's shop sells. */
  'GET /corvex/live/goods': {
    send: { q: string; shop_category_id: number | string; page: number }
    data: RoomGoods[]
  }
  /** Puts other goods into a room: their ids, joined by ",". */
  'GET /corvex/live/cloud': { send: { id: number; goods_ids: string }; data: null }
  'GET /live/gift': { send: Nothing; data: Gift[] }
  /** The coins that one has. */
  'GET /live/getBalance': { send: Nothing; data: { balance: number } }
  'POST /corvex.live/sendGift': {
    send: { live_id: Live['liveid']; gift_id: number; quantity: number }
    data: null
  }
  'GET /live/giftRanking': { send: { live_id: number }; data: { ranking: Giver[] } }
  /** An order for coins, over so many yuan. */
  'POST /live/recharge': { send: { amount: number }; data: { order_sn: string } }
}

/** The most that coins are sold for at once, in yuan. */
export const mostCoins = 50_000
