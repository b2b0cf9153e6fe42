import type { Nothing, Paged } from '.'

/** What a purchase was worth as data, counted in D. */
export interface DataRow {
  order_sn: string
  createtime: string
  pay_type_text: string
  data_score: string
  /** Where it was bought. */
  type_text: string
  city: string
}

/** The data of everybody, by where it was bought: in the mall, in the apps beside it, in stores. */
export interface DataSums {
  total: string
  online: string
  cps: string
  offline: string
  /** Stores by what they offer; a kind without any may be missing. */
  offlineData?: Partial<
    Record<'hotelsData' | 'flowerData' | 'cateringData' | 'convenienceStoresData' | 'otherShopData', string>
  >
  /** Who got some last. */
  list: { city: string; user_id: string; type_text: string; data_score: string }[]
}

export interface DataReport {
  myTotal: string
  allTotal: string
  myDataList?: { createtime: string; type_texts: string; price: string }[]
  allDataList?: { invite_code: string; enteringDataScore: string; price: string; city: string }[]
}

/** What has come onto a gift card, or was paid with it. */
export interface CardLog {
  id: number
  memo: string
  createtime: number
  money: string
}

/** Of a gift card: for phone bills (0), fuel (1) or electricity (2). */
export type CardType = 0 | 1 | 2

export interface GiftsApi {
  /** Credits a gift card. Each can be had once. */
  'POST /index/receivePrice': { send: { type: CardType; invite_code?: string }; data: null }
  'POST /corvex.user/mobileRechargeLog': { send: { page: number }; data: Paged<CardLog> }
  'POST /corvex.user/fuelUpLog': { send: { page: number }; data: Paged<CardLog> }
  'POST /corvex.user/powerLog': { send: { page: number }; data: Paged<CardLog> }

  'GET /index/dataScoreInfo': { send: Nothing; data: { total: string; list?: DataRow[] } }
  'GET /index/dataSoreList': { send: Nothing; data: DataSums }
  'POST /corvex.user/dataDaily': { send: Nothing; data: DataReport }
}
