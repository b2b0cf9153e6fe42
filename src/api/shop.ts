import type { Flag, Nothing } from '.'

export interface Shop {
  id: number
  /** Who owns it. */
  user_id: number
  shopname: string
  avatar: string
  city: string
  /** Its introduction, as HTML. */
  bio: string
  /** Personal, company or flagship. */
  state: 0 | 1 | 2
  /** 1 for the platform's own shops. */
  isself: Flag
  category: { id: number; name: string }[]
  categoryStyle: number
  /** Its profile in the find feed. */
  find_user: { user_no: string; fans: number }
  isFollow: number
  score_describe: number
  score_service: number
  score_logistics: number
  service_ids: { id: number; name: string; description: string }[]
}

/** The shop whose goods are paid for in free coupons. */
export const freeShop = 3
/** The platform's own shop. */
export const ownShop = 1

/** A picture at the head of a page, and where it leads. */
export interface ShopBanner {
  item_image: string
  location_url: string
}

export interface ShopApi {
  'GET /corvex/shop/getShopInfo': { send: { id: number }; data: Shop }
  'POST /shop/freeShopBanner': { send: Nothing; data: ShopBanner[] }
}
