import type { Nothing } from '.'

/** A way to an offer, as a picture. `third_platform` "self" makes `third_id` a page of the app. */
export interface RegionTile {
  name: string
  image: string
  third_id: string
  third_platform: string
}

/** An offer of another platform: its web pages, its mini program, and its app. */
export interface UnionAct {
  act_name: string
  long_h5: string
  h5: string
  we_app_info: { page_path: string }
  original_id: string
  /** Opens the app; `h5_evoke` is a web page that offers to do so. */
  deeplink: string
  h5_evoke: string
}

/** Pages that lead to offers, by their banners. */
export type OfferPlace =
  | 'newlink_banner'
  | 'budget_takeout'
  | 'travel_discounts'
  | 'phone_bill'
  | 'tb'
  | 'pdd'
  | 'jd'
  | 'dy'
  | 'power'

/** Where banners stand. */
export type BannerPlace = 'Index_vertical' | 'newlink' | OfferPlace

export interface PlaceBanner {
  image: string
  url: string
}

/** What has been bought on another platform by way of the app. */
export interface OutsideOrder {
  order_sn: string
  create_time: string
  status_desc: string
  order_title: string
  pay_price: string
}

/** Offers of other platforms, which pay for those who come from here. */
export interface OffersApi {
  'GET /index/banner': { send: { type: BannerPlace }; data: PlaceBanner[] }
  'GET /index/multiRegion': { send: { type: 'all' }; data: RegionTile[] }
  'GET /cps.shopping/cpsUrl': { send: { id: string }; data: { click_url: string } }
  'GET /jutuike/unionAct': { send: { act_id: string | number }; data: UnionAct }
  /** Where people refuel, and what is told above it. */
  'GET /cps.newlink/getUrl': { send: Nothing; data: { url: string } }
  'GET /index/getCzbAd': { send: Nothing; data: string[] }
  /** The same above phone bills and electricity. */
  'GET /index/getMobileAd': { send: Nothing; data: string[] }
  'GET /index/getpowerAd': { send: Nothing; data: string[] }
  /** `id` names one channel or several, separated by commas; `type` 2 are those that were refunded. */
  'POST /thirdorder/getThirdOrder': {
    send: { id: string; page: number; type: 0 | 2 }
    data: OutsideOrder[]
  }
}
