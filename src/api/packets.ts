import type { Flag, Nothing, Paged } from '.'
import type { Shared } from './share'

/** Sums of what came in. */
export interface Sums {
  today: string
  total: string
}

/** An order that has earned something, which comes in vouchers, a part a day. */
export interface IncomeOrder {
  id: number
  ordersn: string
  shop: { shopname: string }
  money: string
  /** What it has earned. */
  back_green_points: string
  /** What a store has given back to the customer. */
  redpacket: string
  /** How far it has been turned into vouchers: not yet, under way, or all of it (2). */
  status: number
  createtime: string
}

/** What has earned a red packet. That for a software subsidy stands in `redpacket`. */
export interface RedOrder extends IncomeOrder {
  /** 6 for a software subsidy, 7 for the bounty game, anything else for shopping. */
  from: number
}

/** A part of a red packet that has become vouchers. */
export interface RedRelease {
  id: number
  red: { ordersn: string }
  money: string
  createtime: string
  memo: string
}

export interface RedDetail {
  back_green_points: string
  green_points: string
  /** What came of it day by day; `cate` 2 marks a day on which it was more. */
  logs: { do_date: string; money: string; cate: number }[]
}

interface DateRange {
  start_time: string
  end_time: string
}

/** Vouchers that were granted (above zero) or spent. */
export interface GreenPointLog {
  id: number
  memo: string
  /** Empty for some grants. */
  ordersn: string
  money: string
  order_money: string
  type_text: string
  createtime: string
}

/** Vouchers that were granted on a day. */
export interface Settlement {
  do_date: string
  count: number
  total_money: string
}

/** A cash subsidy that was paid out. */
export interface SubsidyLog {
  id: number
  type: number
  desc: string
  ordersn: string
  pay_sn: string
  money: string
  /** WeChat, Alipay or vouchers. */
  pay_type: number
  createtime: string
}

export type ClaimTab = 'user' | 'shop'

/** A daily red packet that was claimed. */
export interface Claim {
  amount: string
  /** WeChat, Alipay or vouchers. */
  pay_type: number
  receivetime: number
}

/** A movement of a red-packet balance. */
export interface RedLog {
  memo: string
  money: string
  createtime: string
}

interface RedLogs {
  redpacket?: string
  free_redpacket?: string
  items: RedLog[]
}

/** What a text about red packets says, as HTML, and the address of a video about it. */
export interface RedArticle {
  content: string
  attachfile: string
}

export interface PacketsApi {
  'POST /dovena/list': {
    send: DateRange & Shared & { page: number }
    data: { order: Paged<RedOrder> }
  }
  'POST /dovena/redCount': { send: Shared; data: Sums }
  /** `type` 1 is the red packet, 2 and 3 are what merchants get as dividends and for their rent. */
  'POST /dovena/release': {
    send: DateRange & Shared & { page: number; month?: number | ''; type: 1 | 2 | 3 }
    data: Paged<RedRelease>
  }
  'POST /dovena/releaseCount': { send: Shared & { type?: 2 | 3 }; data: Sums }
  'POST /dovena/detail': { send: Shared & { orderid: number }; data: RedDetail }
  /** Opens the packet that a link leads to. The same person is told the same amount again, and gets it once. */
  'POST /dovena/getDovena': { send: { id: string }; data: { money: string } }
  'GET /Rebate/getRed': { send: { code: string }; data: { money: string } }
  /** Opens a packet that came with an order, and can be shared with friends. */
  'POST /bargain_goods/getOrder': { send: { id: string }; data: { share_code: string } }

  'POST /user/couponCount': { send: Nothing; data: Sums }
  /** `status` 1 for what was granted, 2 for what was spent. */
  'POST /user/greenPointLogs': { send: { page: number; status: 1 | 2 }; data: { list: GreenPointLog[] } }
  /** Of a month such as 2024-03, or of all of them. */
  'POST /user/greenPointCount': { send: { month: string }; data: Settlement[] }

  'POST /subsidy/subsidyList': { send: Shared & { page: number }; data: SubsidyLog[] }
  'POST /subsidy/countScore': { send: Shared; data: { todayMoney: string; totalMoney: string } }

  /** Today's packet for shoppers (1) or for shops (2). Each can be had once a day. */
  'POST /redpacket/receiveUser': { send: { type: 1 | 2 }; data: Pick<Claim, 'amount' | 'pay_type'> }
  'POST /redpacket/getReceiveHistory': {
    send: { type: ClaimTab; page: number }
    data: { total: string; list: Paged<Claim> } | null
  }

  'POST /corvex.user/getMyFreeRedLogs': { send: { page: number }; data: RedLogs }
  'POST /corvex.user/getMyRedLogs': { send: { page: number }; data: RedLogs }

  'POST /index/getRedArticle': { send: { type: string }; data: RedArticle[] }
  'POST /index/getDataArticle': { send: Nothing; data: RedArticle[] }

  /** `auth` tells that WeChat has yet to say who the user is. */
  'GET /corvex.user/checkUnionid': { send: Nothing; data: { auth: boolean } }
  /** Does the user follow the official account? */
  'GET /user/subscribe': { send: { userId: number }; data: { subscribe: Flag } }
}
