import type { Flag, Nothing, Paged } from '.'
import type { CityRow } from './common'
import type { ShopBanner } from './shop'

/** Where the pages of local stores look for stores: kept in storage under `addressTuanDian`. */
export interface StoreCity extends CityRow {
  province: string
}

export interface Point {
  lat: number
  lng: number
}

/** A store around the corner, where people pay at the till. */
export interface StoreDetail extends Point {
  id: number
  shopname: string
  avatar: string
  city: string
  extra: { detail_addr: string; service_phone: string }
  /** `getRedPercent` makes the red-packet percentage of it. */
  discount: number
  /** From 0 to 5. */
  score: number
  business_time: string
  /** 5, 10 or 15; `freePercent` makes a percentage of it. */
  free_coupon_rate: number
  /** The percentage of a bill that alliance coupons pay. */
  common_coupon_rate: number
  recommend_goods: { thumb: string; title: string }[]
  is_free_park: Flag
  is_wifi: Flag
  is_charging: Flag
  is_outward: Flag
  bio: string
  store_environment: string[]
  /** People who have checked in today. */
  today_store_num: number
  views: number
}

/** A store in a list. */
export interface StoreRow extends Pick<
  StoreDetail,
  'id' | 'shopname' | 'avatar' | 'extra' | 'discount' | 'score' | 'business_time' | 'free_coupon_rate'
> {
  /** What it offers: the name of its category. */
  cate_name: string
  /** From the point that was asked for, in metres. */
  distance: number
}

/** What a customer has to say of a store. */
export interface StoreReviewForm {
  shop_id: number
  /** Stars, from 1 to 5. */
  score: number
  content: string
  /** Up to three. */
  images: string[]
  contact: string
}

export interface StoreReviewRow extends Pick<StoreReviewForm, 'score' | 'content' | 'images'> {
  id: number
  user: { avatar: string; nickname: string }
  createtime: number
}

export interface StoreCategory {
  id: number
  name: string
  image: string
}

/** What a store has got of the platform's takings. */
export interface Dividend {
  shop: Pick<StoreDetail, 'avatar' | 'shopname'>
  money: string
}

export interface StoresApi {
  'GET /shop/banner': { send: Nothing; data: ShopBanner[] }
  'POST /index/getGroupStore': { send: Nothing; data: StoreCategory[] }
  'GET /shop/shopAvatar': { send: Nothing; data: Pick<StoreDetail, 'id' | 'avatar'>[] }
  /** The latest first. */
  'GET /shop/newShop': { send: Nothing; data: Pick<StoreDetail, 'avatar' | 'shopname'>[] }
  /** Dividends, or subsidies for the rent (3). */
  'POST /rent/discounts': { send: { type?: 3; from?: 1 }; data: { data: Dividend[] } }
  /** The nearest first, unless one of the flags asks for the best ones or for those that give most. */
  'GET /shop/list': {
    send: Point & {
      page: number
      city_id?: number
      is_recommend?: Flag
      max_discount?: Flag
      cate_id?: number
    }
    /** Counts may be missing: the last page is an empty one. */
    data: { data: StoreRow[] }
  }
  'GET /shop/search': { send: Point & { keyword: string }; data: { data: StoreRow[] } }
  /** The store of which the user is the owner; refused to those who have none. */
  'GET /user/getUserShopInfo': { send: Nothing; data: { id: number } }
  'GET /shop/detail': { send: { shop_id: number | string }; data: StoreDetail }
  /** Somebody has looked at it. */
  'GET /shop/views': { send: { shop_id: number | string }; data: null }
  /** The user is there: once a day. */
  'GET /shop/storeNum': { send: { shop_id: number | string }; data: null }
  /** The latest first. */
  'POST /shop/commentList': { send: { shop_id: number | string; page?: number }; data: Paged<StoreReviewRow> }
  'POST /shop/comment': { send: StoreReviewForm; data: null }
  /** How many people have been paid for buying. */
  'GET /shop/totalUserCount': { send: Nothing; data: number }
  /** What stores offer, in groups. */
  'POST /index/getAllGroupStore': {
    send: Nothing
    data: { id: number; name: string; childlist: StoreCategory[] }[]
  }

  /** What lies at a point, and the point as the maps of the server know it. */
  'POST /index/getAddressByBaidu': {
    send: Point
    data: { addressComponent: { province: string; city: string }; location: Point }
  }
  /** The city of a point: latitude, comma, longitude. */
  'POST /index/regeo': { send: { location: string }; data: StoreCity }
}
