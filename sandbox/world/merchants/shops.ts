import type { World } from '..'
import type { ShopRating } from '../../../src/api/comment'
import type * as api from '../../../src/api/shop'
import { fansSince, isFollowing } from '../find/follows'
import { merchantById } from './merchants'

/**
 * A merchant's shelves in the mall. What a shop has told about itself. Follows and ratings from before the records began
 * stand here too.
 */
export interface Shop extends Omit<api.Shop, 'user_id' | 'find_user' | 'isFollow' | 'service_ids'> {
  user_no: string
  fans: number
  services: number[]
  /** The rate in percent that customers get back of what they pay. */
  discount: number
}

export const shopById = (world: World, id: number) => world.shops.find(shop => shop.id === id)

const promises: Record<number, [name: string, description: string]> = {
  1: ['无理由退货', '确认收货前，商品完好可无理由退货。'],
  2: ['正品保障', '商品均来自品牌方或产地，确认为假货的，退一赔三。'],
  3: ['极速退款', '退货签收后，款项原路退回。'],
  4: ['坏果包赔', '签收 24 小时内拍照反馈，按坏果比例赔付。'],
  5: ['包邮到家', '包邮到家，偏远地区以下单时显示的为准。'],
  6: ['按时发货', '付款后 48 小时内发出，没有发出随时可以退款。'],
  7: ['一年质保', '非人为损坏一年内免费维修或换新。'],
}

/** What a shop was rated before the records began counts like so many ratings. */
const earlier = 200

function scoreOf(world: World, { id }: Shop, before: number, name: keyof ShopRating) {
  const ratings = world.orders.flatMap(({ shop_id, rating }) =>
    shop_id === id && rating ? rating[name] : [],
  )
  const sum = ratings.reduce((sum, rating) => sum + rating, before * earlier)
  return Number((sum / (earlier + ratings.length)).toFixed(1))
}

/** The shop as the app gets it. */
export function shopRecord(world: World, shop: Shop, visitor?: number): api.Shop {
  const { user_no, fans, services, ...told } = shop
  return {
    ...told,
    score_describe: scoreOf(world, shop, told.score_describe, 'describe'),
    score_service: scoreOf(world, shop, told.score_service, 'service'),
    score_logistics: scoreOf(world, shop, told.score_logistics, 'logistics'),
    user_id: merchantById(world, shop.id)!.owner,
    find_user: { user_no, fans: fans + fansSince(world, user_no) },
    isFollow: isFollowing(world, visitor, user_no) ? 1 : 0,
    service_ids: services.map(id => ({ id, name: promises[id]![0], description: promises[id]![1] })),
  }
}
