import type { World } from '..'
import type { GoodsForm, StoreGoods } from '../../../src/api/console'
import { refuse } from '../../outcome'
import { arePictures } from '../../uploads'
import { nextId } from '../clock'
import { wholeFen } from '../money/ledger'

// What stores show of their goods: the platform looks at everything before customers see it.

export const goodsOf = (world: World, shop_id: number) =>
  world.storeGoods.filter(goods => goods.shop_id === shop_id)

/** The goods of a store that customers see. */
export const shownGoods = (world: World, shop_id: number) =>
  goodsOf(world, shop_id).filter(({ status }) => status === 1)

/** Goods of the store's own, by their number. */
export const ownGoods = (world: World, shop_id: number, id: number) =>
  goodsOf(world, shop_id).find(goods => goods.id === id) ?? refuse('没有找到这件商品')

const textOf = (value: unknown, most: number) =>
  typeof value === 'string' ? value.trim().slice(0, most) : ''

/** What was typed, once it can be shown. A picture lies on the storage, or was there before. */
function checked(form: Partial<GoodsForm>, known = '') {
  const title = textOf(form.title, 30) || refuse('请输入商品名称')
  const { thumb = '', market_price, type } = form
  if (!thumb) refuse('请上传商品图片')
  if (thumb !== known && !arePictures([thumb])) refuse('请重新上传商品图片')
  if (market_price) wholeFen(market_price, { refusal: '请输入正确的零售价', least: 0, most: 9_999_999.99 })
  return {
    ...{ title, thumb, option: textOf(form.option, 30) },
    ...(market_price !== undefined && { market_price }),
    ...(type !== undefined && { type: Number(type) === 1 ? (1 as const) : (2 as const) }),
  }
}

export function addGoods(world: World, shop_id: number, form: Partial<GoodsForm>) {
  const goods = { market_price: '', type: 2 as const, ...checked(form) }
  world.storeGoods.push({ id: nextId(world), shop_id, status: 0, ...goods })
}

/** What was changed is looked at anew. */
export const editGoods = (goods: StoreGoods, form: Partial<GoodsForm>) =>
  Object.assign(goods, checked(form, goods.thumb), { status: 0 })

export const removeGoods = (world: World, goods: StoreGoods) =>
  void (world.storeGoods = world.storeGoods.filter(other => other !== goods))
