import type { Flag, Paged } from '.'
import type { Coupon } from './coupon'
import type { Shop } from './shop'

/** One combination of spec values that can be bought. */
export interface Sku {
  id: number
  price: string
  /** Its retail price. Beside the price of the goods stands the highest of these. */
  underlined_price: string
  /** The same, as it stands beside this one's own price. */
  market_price: string
  /** One value for each spec row. */
  difference: string[]
  dz_redpacket: string
  thumbnail: string
  stock: number
}

/** A row to choose from, such as the colours. */
export interface Spec {
  id: number
  name: string
  item: { name: string }[]
}

/** A product as lists carry it. */
export interface GoodsCard {
  id: number
  title: string
  image: string
  /** The lowest that can be bought: what has sold out doesn't count. */
  price: string
  /** The retail price: crossed out, and left away where it is 0. */
  underlined_price: string
  /** The red packet that it earns. */
  dz_redpacket: string
  shop_id: number
  shop: Pick<Shop, 'isself'>
  /** The live room that shows it. */
  isLive?: { id: number } | null
  /** Group-buy lists only. */
  is_ladder?: Flag
  /** Group-buy lists only. */
  people_num?: number
  comment: number
  praise: number
}

export interface Comment {
  id: number
  user: { avatar: string; nickname: string }
  /** Stars, up to 5. */
  score: number
  content: string
  /** The variant that was bought, value by value. */
  suk: string
  images: string[]
  createtime: number
  goods_id: number
}

export interface Goods extends Omit<GoodsCard, 'shop'> {
  shop_category_id: number
  images: string[]
  content: string
  /** In the free mall, how many free coupons it costs. */
  min_price: string
  max_price: string
  /** 1 asks the buyer for name and ID-card number. */
  is_verify_card: Flag
  activity_type: 'goods' | 'seckill'
  freight: { price: string }
  coupon: Coupon[]
  follow: boolean
  moderate: number
  negative: number
  comment_list: { data: Comment[]; figure: number; tag: Record<string, number> }
  shop: Shop
  shop_recommend: Pick<GoodsCard, 'id' | 'image' | 'title' | 'price'>[]
  brand?: { name: string } | null
  category_attribute?: Record<string, string> | null
  spu: Spec[]
  sku: Sku[]
}

export type GoodsType = 'goods' | 'groups'

/** What goods can be asked for by, and how. */
export type GoodsField =
  'brand_id' | 'category_attribute' | 'category_id' | 'price' | 'shop_category_id' | 'shop_id'
export type Comparison = '=' | 'in' | 'BETWEEN' | 'LIKE' | 'FIND_IN_SET'

/** A question to the mall: which goods, and in what order. */
export interface GoodsQuery {
  search: string
  sort: 'weigh' | 'sales' | 'createtime' | 'price'
  order: 'asc' | 'desc'
  page: number
  type?: GoodsType
  filter: Partial<Record<GoodsField, string | number>>
  /** How each value is compared; the same one where nothing is said. */
  op: Partial<Record<GoodsField, Comparison>>
}

/** What the goods that were found can be narrowed down by. */
export interface GoodsFacets {
  brand?: { id: number; name: string }[]
  attribute?: { name: string; value: { name: string }[] }[]
}

/** How many comments there are of each kind, and the share of the good ones in per cent. */
export interface CommentCounts {
  rate: number
  total: number
  good: number
  pertinent: number
  poor: number
  figure: number
}

/** `tag` is a kind of comments or something that is often said; empty for all. */
export interface CommentsAbout {
  send: { id: string; tag: string; page: number }
  data: { comment: Paged<Comment>; statistics: CommentCounts }
}

/** Goods among the favourites. */
export interface FavouriteGoods extends Pick<
  GoodsCard,
  'id' | 'title' | 'image' | 'price' | 'shop_id' | 'is_ladder' | 'people_num'
> {
  /** How many people like it, and how many have paid for it. */
  like: number
  payment: number
}

/** Goods that somebody has looked at, and when. */
export interface Footprint {
  goods_id: number
  createtime: number
  goods: Pick<GoodsCard, 'image' | 'price'>
}

export interface ProductApi {
  'GET /corvex/product/lists': { send: GoodsQuery; data: Paged<GoodsCard> }
  'GET /corvex/product/drawer': {
    send: { type: GoodsType; search?: string; category_id?: number }
    data: GoodsFacets
  }
  'GET /corvex/product/goods': { send: { id: string; liveid?: string }; data: Goods }
  /** What else the person may like; `pages` says for which place. */
  'GET /corvex/product/likes': { send: { pages: string; page?: number }; data: Paged<GoodsCard> }
  'GET /corvex/product/stock': { send: { sku_id: number }; data: number }
  /** Makes it a favourite, or no longer one; answers what it is now. */
  'POST /corvex/product/follow': { send: { id: number }; data: boolean }
  'GET /corvex/product/comment': CommentsAbout
  'GET /corvex/groups/product/comment': CommentsAbout
  'GET /corvex/product/collect': {
    send: { type: GoodsType; page: number }
    data: Paged<{ goods: FavouriteGoods }>
  }
  'GET /corvex/product/footprint': { send: { type: GoodsType; page: number }; data: Paged<Footprint> }
}
