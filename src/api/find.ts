import type { Flag, Nothing, Paged } from '.'
import type { GoodsCard } from './product'
import type { FindUser } from './profile'

export type PostType = 'new' | 'live' | 'want' | 'activity' | 'show' | 'video'

/** What a new post passes through until everybody sees it: only its author does, until it is normal. */
export type PostState = 'publish' | 'transcoding' | 'screenshot' | 'examine' | 'hazard' | 'normal'

/** What a shop or a person has published in the find feed. */
export interface Post {
  id: number
  /** The profile of its author. */
  user_no: string
  type: PostType
  type_text: string
  /** As HTML. */
  content: string
  /** Of a video or a live room, its covers. */
  images: string[]
  /** `duration` in seconds; `fit` as in CSS. */
  video: { url: string; cover_url: string; fit: string; duration: number } | null
  goods: Pick<GoodsCard, 'id' | 'image' | 'title' | 'price'>[]
  createtime: number
  /** Its day, for a calendar. */
  createtime_date: string
  user: { id: number; avatar: string; nickname: string }
  /** Missing where somebody without one has written it. */
  shop: { id: number; avatar: string; shopname: string } | null
  /** The profile of the shop, which may be that of its author. */
  shopUserNo: string
  isFollow: Flag
  isFollowShop: Flag
  isLike: Flag
  likes: number
  comments: number
  views: number
  /** Where it is about a live room. `state` 1 is on air. */
  live: { id: number; state: number; views: number; like: number } | null
  /** How many goods the shop has put up lately. */
  newGoods: number
  state: PostState
}

/** Posts of one profile, of one kind, or what was searched for. Nothing but `page` brings the feed. */
export interface PostQuery {
  /**
   * "follow": those of the followed shops. "works", "likes": what somebody has published and liked, "myfind" also what
   * only they see yet. With `search`, "works" and "user" bring posts and profiles.
   */
  type?: 'follow' | 'video' | 'works' | 'likes' | 'myfind' | 'user'
  user_no?: string
  search?: string
  /** Posts beside this one; of videos, that one first. */
  find_id?: number
  page: number
}

export interface NewPost {
  type: string
  content: string
  goods_ids: number[]
  video_id: string
  images: string[]
}

/** What somebody says of a post. */
export interface PostComment {
  id: number
  user: { avatar: string; nickname: string }
  content: string
  like: number
  hasLike: boolean
  /** It is one's own. */
  owner: boolean
  createtime_text: string
  /** Answers to it. They have none themselves. */
  childlist?: PostComment[]
}

/** 0 when it is off now. */
export interface Turned {
  data: number
}

export interface FindApi {
  /** The tabs of the find page: "find", "live" and "video". The first one also carries the address of the bounty game. */
  'GET /corvex/find/find/getInit': {
    send: Nothing
    data: {
      list: { name: string; type: string; link?: string }[]
      live: boolean
      video: boolean
      shop: boolean
      /** Which of them comes first where nothing else is asked for. */
      id?: string
    }
  }
  'GET /corvex/find/find/getDetails': { send: { id: number }; data: Post }
  'GET /corvex/find/find/getList': { send: PostQuery; data: Paged<Post | FindUser> }
  'POST /corvex/find/find/addData': { send: NewPost; data: null }
  'POST /corvex/find/find/delData': { send: { id: number }; data: null }
  /** Where a video goes: to `ossUrl` as the form field `file`, with `formData` beside it. A post names its `videoId`. */
  'GET /corvex/video/getUploadProof': {
    send: { name: string }
    data: { ossUrl: string; file: string; formData: Record<string, string>; videoId: string }
  }
  /** What a post can be about. */
  'GET /corvex/common/goodsList': { send: { page: number; keyword: string }; data: Paged<GoodsCard> }
  'GET /corvex/find/comments/getList': { send: { id: number }; data: { count: number; list: PostComment[] } }
  /** An answer goes below the comment `pid`, whoever of those there it is meant for: `to` is their name. */
  'POST /corvex/find/comments/addData': {
    send: { find_id: number; content: string; pid?: number; to?: string }
    data: null
  }
  'POST /corvex/find/comments/setLike': { send: { id: number }; data: Turned }
  'POST /corvex/find/comments/delData': { send: { id: number }; data: null }
}
