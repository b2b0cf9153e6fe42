import type { Flag, Nothing, Paged } from '.'
import type { Customer, LedgerOrder } from './console'
import type { IncomeOrder, Sums } from './packets'
import type { PartnerIncome, StorePartner } from './partners'
import type { Shared } from './share'

/** What a merchant sees first. Without a store there is nothing to count. */
export interface CentreCounters {
  /** The part of the dividend that has yet to be paid out. */
  greenPrice: string
  todayOrderNum: number
  totalOrderNum: number
  consumerPartnerNum: number
  storePartnerNum: number
}

/** Something that a merchant wants to tell all partners: waits for review, sent, refused. */
export interface GroupMessage {
  id: number
  createtime: number
  status: 0 | 1 | 2
  content: string
}

/** Counters, recharges and other platforms, the mall, live rooms, tips. */
export type Channel = 1 | 2 | 3 | 4 | 5

/** A recent span of days, a range of dates, or both. */
interface Span {
  month: number | ''
  start_time: string
  end_time: string
}

/** The merchant behind a partner, with a store (1) or with a shop in the mall only (2). */
export interface AllianceShop extends Omit<StorePartner, 'nickname'> {
  user: { nickname: string }
}

/** `type` 3 is the subsidy for the rent, otherwise it is the dividend. */
interface Scheme {
  type?: 3
}

export interface CentreApi {
  'POST /digital_store/index': { send: Nothing; data: CentreCounters }

  'GET /digital_store/applyShopMsgList': {
    send: { page: number; status: number }
    data: Paged<GroupMessage>
  }
  'POST /digital_store/applyChatMsg': { send: { content: string }; data: null }

  'GET /digital_store/todayOrder': { send: { page: number }; data: Paged<LedgerOrder> }
  /** Whom the user has won today. */
  'GET /digital_store/todayFans': { send: { page: number }; data: Paged<Customer> }
  'POST /corvex/user/myshops': {
    send: { type: 1 | 2; page: number; keyword: string }
    data: Paged<AllianceShop>
  }

  /** What the sales of a store have earned, and how much of that has yet to be paid out. */
  'POST /digital_store/list': {
    send: Span & Shared & Scheme & { page: number; name?: string }
    data: { total_points: string; order: IncomeOrder[] }
  }
  /** The video tells how it works. */
  'POST /digital_store/redCount': {
    send: Shared & Scheme & { page: 1 }
    data: Sums & { video: string }
  }

  /** What a way of selling has brought today. */
  'POST /store_center/getMyShopInfo': {
    send: { type: Channel; page?: number }
    data: { income_today_money: string; order_num: number }
  }
  'POST /store_center/getShopIncomeList': {
    send: Span & { type: Channel; page: number; name?: string }
    data: (Omit<PartnerIncome, 'createtime'> & { createtime: string })[]
  }

  /** Posters for those who are to be invited, and what is said with each. */
  'GET /corvex/user/getInviteInfo': { send: Nothing; data: { image: string; text: string }[] }

  /** May this phone be located? It makes up the key by itself. */
  'POST /index/getTimes': { send: { key: string }; data: boolean | Flag }
}
