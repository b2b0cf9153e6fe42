import type { World } from '..'
import type { StoreSetting } from '../../../src/api/console'
import type * as api from '../../../src/api/stores'
import { distance } from '../site/regions'
import { storeServices } from './services'
import { shownGoods } from './storeGoods'
import { scoreOf, visitsToday } from './visits'

/** A merchant's store around the corner: what it has told about itself. `score` is what people thought of it at first. */
export interface Store extends Omit<api.StoreDetail, 'today_store_num' | 'recommend_goods'> {
  cate_id: number
  createtime: number
  /** Where it lies, by the number of the region. */
  district: number
  /** The QR code of its customers' group. */
  group_qrcode: string
  /** What nobody but the owner is told. */
  own: Pick<StoreSetting, 'is_open_income' | 'min_pay' | 'use_money' | 'user_num'>
}

export const storeById = (world: World, id: number) => world.stores.find(store => store.id === id)

/** What stores offer; what many of them do comes first. */
export function storeCategories(world: World): api.StoreCategory[] {
  const count = (id: number) => world.stores.filter(({ cate_id }) => cate_id === id).length
  return storeServices
    .map(({ id, name, image }) => ({ id, name, image, count: count(id) }))
    .sort((a, b) => b.count - a.count)
    .map(({ id, name, image }) => ({ id, name, image }))
}

export function storeDetail(world: World, store: Store): api.StoreDetail {
  const { cate_id, createtime, district, group_qrcode, own, ...told } = store
  const recommend_goods = shownGoods(world, store.id).map(({ thumb, title }) => ({ thumb, title }))
  return {
    ...told,
    recommend_goods,
    score: scoreOf(world, store),
    today_store_num: visitsToday(world, store.id).length,
  }
}

/** The store in a list, as seen from a point. */
export function storeRow(world: World, store: Store, from: api.Point): api.StoreRow {
  const { id, shopname, avatar, extra, discount, business_time, free_coupon_rate, cate_id } = store
  const cate_name = storeServices.find(({ id }) => id === cate_id)?.name ?? '其他'
  return {
    ...{ id, shopname, avatar, extra, discount, business_time, free_coupon_rate },
    score: scoreOf(world, store),
    cate_name,
    distance: distance(store, from),
  }
}

/** The latest first. */
export const newStores = (world: World) => world.stores.toSorted((a, b) => b.createtime - a.createtime)
