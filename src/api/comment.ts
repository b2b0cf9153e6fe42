import type { OrderGoods } from './order'
import type { Paged } from '.'
import type { Comment } from './product'

/** What buyers say of goods: 0 good, 1 middling, 2 poor. */
export type Verdict = 0 | 1 | 2

/** How a shop did, each from 1 to 5. `service` is how quickly it sent the goods, and `deliver` how friendly it was. */
export interface ShopRating {
  describe: number
  logistics: number
  service: number
  deliver: number
}

/** A line of the order, and what its buyer says of it. */
export interface GoodsReview extends Pick<OrderGoods, 'id' | 'goods_id' | 'difference' | 'image' | 'title'> {
  imgList: string[]
  comment: string
  state: Verdict
}

export interface OrderReview {
  order_id: number
  shop: { id: number } & ShopRating
  goodsList: GoodsReview[]
}

/** A comment of one's own, with what it is about. */
export interface OwnComment extends Pick<
  Comment,
  'id' | 'createtime' | 'score' | 'content' | 'images' | 'goods_id'
> {
  /** Only with the shop is it known what was paid in coupons. */
  order_goods: Pick<OrderGoods, 'image' | 'title' | 'price'> & { shop_id?: number }
  state_text: string
}

export interface CommentApi {
  'POST /corvex/order/commentOrder': { send: OrderReview; data: null }
  'POST /corvex/groups/order/commentOrder': { send: OrderReview; data: null }
  'GET /corvex/user/comment': { send: { page: number }; data: Paged<OwnComment> }
}
