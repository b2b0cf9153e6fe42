import type { Nothing, Paged } from '.'
import type { Shop } from './shop'

/** A shop that the user follows, or has just stopped to follow. */
export interface FollowedShop {
  id: number
  user_no: string
  /** 0 when it isn't followed. */
  isFollow: number
  shop: Pick<Shop, 'id' | 'avatar' | 'shopname' | 'city' | 'isself'>
}

export interface FavouriteShop {
  user_no: string
  shop: Pick<Shop, 'id' | 'avatar' | 'shopname'> & { find_user: Pick<Shop['find_user'], 'fans'> }
}

export interface FindApi {
  /** The tabs of the find page; the first one also carries the address of the bounty game. */
  'GET /corvex/find/find/getInit': {
    send: Nothing
    data: {
      list: { name: string; type: string; link?: string }[]
      live: boolean
      video: boolean
      shop: boolean
    }
  }
  /** Begins or ends to follow whoever has this `user_no`; answers 0 when they are no longer followed. */
  'POST /corvex/find/user/setFindUser': { send: { id: string; type: 'follow' }; data: { data: number } }
  'POST /corvex/find/user/getShopList': { send: { page: number }; data: Paged<FollowedShop> }
  /** All followed shops at once, with their fans. */
  'GET /corvex.find.user/getShopList': { send: Nothing; data: { data: FavouriteShop[] } }
}
