import type { ProductApi } from '../../src/api/product'
import { freeShop } from '../../src/api/shop'
import { refuse } from '../outcome'
import { number, paged, type Answers } from '../question'
import type { World } from '../world'
import { facetsOf, findGoods } from '../world/goods/find'
import { goodsById, skuById } from '../world/goods/goods'
import { leaveFootprint, switchFavourite } from '../world/goods/interests'
import { goodsCard, goodsRecord } from '../world/goods/showcase'

const listedGoods = (world: World, id: number) => {
  const goods = goodsById(world, id)
  return goods?.listed ? goods : refuse('商品不存在或已下架')
}

/** One of every shop in turn, so that neighbours differ. */
const mixed = (world: World) =>
  world.goods
    .filter(goods => goods.listed && goods.shop_id !== freeShop)
    .sort((a, b) => ((a.id * 7919) % 211) - ((b.id * 7919) % 211))

/** A table that travelled in a query. */
function table(text = '{}'): Record<string, string> {
  try {
    return Object(JSON.parse(text)) as Record<string, string>
  } catch {
    return refuse('筛选条件不正确')
  }
}

export const productAnswers: Answers<ProductApi> = {
  'GET /corvex/product/lists': ({ world, send }) => {
    const found = findGoods(world, { ...send, filter: table(send.filter), op: table(send.op) })
    const { data, ...pages } = paged(found, send.page)
    return { ...pages, data: data.map(goods => goodsCard(world, goods, send.type)) }
  },

  'GET /corvex/product/drawer': ({ world, send: { category_id, ...send } }) => {
    const filter: Record<string, string> = category_id ? { category_id } : {}
    return facetsOf(world, findGoods(world, { ...send, filter, sort: 'sales', order: 'desc' }))
  },

  'GET /corvex/product/goods': ({ world, send, visitor }) => {
    const goods = listedGoods(world, number(send.id))
    if (visitor) leaveFootprint(world, { user: visitor.id, type: 'goods', goods_id: goods.id })
    return goodsRecord(world, goods, visitor?.id)
  },

  'GET /corvex/product/likes': ({ world, send }) => {
    const { data, ...pages } = paged(mixed(world), send.page)
    return { ...pages, data: data.map(goods => goodsCard(world, goods)) }
  },

  'GET /corvex/product/stock': ({ world, send }) =>
    (skuById(world, number(send.sku_id)) ?? refuse('商品不存在或已下架')).stock,

  'POST /corvex/product/follow': ({ world, send, me }) =>
    switchFavourite(world, { user: me().id, type: 'goods', goods_id: listedGoods(world, send.id).id }),
}
