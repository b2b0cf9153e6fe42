import type { Flag, Nothing, Paged } from '.'
import type { Turned } from './find'
import type { Shop } from './shop'

/** How somebody shows in the find feed. A merchant's profile is that of the shop. */
export interface FindUser {
  id: number
  user_id: number
  /** What others know it by. */
  user_no: string
  user: { avatar: string; nickname: string; bio: string; invite_code: string }
  follow: number
  fans: number
  /** Likes for what was published here. */
  praised: number
  /** Likes that were given. */
  likes: number
  /** The ground behind its head. */
  image: string
  color: string
  isFollow: Flag
  shop: Pick<Shop, 'id' | 'avatar' | 'shopname' | 'bio' | 'isself' | 'state'> | null
  isVideo: boolean
  isLive: boolean
}

/** A ground for a profile. */
export interface Theme {
  id: number
  image: string
  color: string
  name: string
}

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

export interface ProfileApi {
  /** One's own without `id`. */
  'POST /corvex/find/user/userInfo': { send: { id?: string }; data: FindUser }
  /** Whom a profile follows, or who follows it. */
  'POST /corvex/find/user/getList': { send: { id: string; type: 'follow' | 'fans' }; data: FindUser[] }
  /** Begins or ends to follow a profile, by its `user_no`, or to like a post, by its `id`. */
  'POST /corvex/find/user/setFindUser': { send: { id: string; type: 'follow' | 'likes' }; data: Turned }
  'POST /corvex/find/user/getShopList': { send: { page: number }; data: Paged<FollowedShop> }
  /** All followed shops at once, with their fans. */
  'GET /corvex.find.user/getShopList': { send: Nothing; data: { data: FavouriteShop[] } }
  'POST /corvex/find/user/getTheme': {
    send: Nothing
    data: Pick<FindUser, 'user_no' | 'image' | 'color'> & { list: Theme[] }
  }
  /** One of the library, or a picture of one's own. */
  'POST /corvex/find/user/editTheme': {
    send: { url: string; color?: string; type?: 'upload' }
    data: Pick<FindUser, 'image' | 'color'>
  }
}
