import type { ProductApi } from '../../src/api/product'
import { freeShop } from '../../src/api/shop'
import { refuse } from '../outcome'
import { number, paged, type Answers } from '../question'
import type { World } from '../world'
import { commentRecord, commentsOn, countKinds, tagged } from '../world/goods/comments'
import { facetsOf, findGoods, sales } from '../world/goods/find'
import { goodsById, skuById } from '../world/goods/goods'
import { countFavourites, type Interest, leaveFootprint, switchFavourite } from '../world/goods/interests'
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

function commentsAbout({ world, send }: { world: World; send: { id: string; tag: string; page: string } }) {
  const comments = commentsOn(world, number(send.id))
  const { data, ...pages } = paged(tagged(comments, send.tag), send.page)
  return {
    comment: { ...pages, data: data.map(comment => commentRecord(world, comment)) },
    statistics: countKinds(comments),
  }
}

/** What somebody has marked or looked at, as cards of the mall or of group buys. */
function interests(world: World, rows: Interest[], user: number, send: { type: string; page: string }) {
  const type = send.type === 'groups' ? 'groups' : 'goods'
  const { data, ...pages } = paged(
    rows.filter(row => row.user === user && row.type === type),
    send.page,
  )
  const found = data.map(({ goods_id, createtime }) => {
    const goods = goodsById(world, goods_id)!
    return { goods_id, createtime, goods, card: goodsCard(world, goods, type) }
  })
  return { ...pages, found }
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
    switchFavourite(world, { user: me().id, type: 'goods', goods_id: send.id }, listedGoods),

  'GET /corvex/product/comment': commentsAbout,
  'GET /corvex/groups/product/comment': commentsAbout,

  'GET /corvex/product/collect': ({ world, send, me }) => {
    const { found, ...pages } = interests(world, world.favourites, me().id, send)
    const data = found.map(({ goods, card }) => {
      const payment = sales(world, goods, send.type === 'groups' ? 'groups' : undefined)
      const like = Math.floor(sales(world, goods) / 6) + countFavourites(world, goods.id)
      return { goods: { ...card, like, payment } }
    })
    return { ...pages, data }
  },

  'GET /corvex/product/footprint': ({ world, send, me }) => {
    const { found, ...pages } = interests(world, world.footprints, me().id, send)
    const data = found.map(({ goods_id, createtime, card: { image, price } }) => ({
      goods_id,
      createtime,
      goods: { image, price },
    }))
    return { ...pages, data }
  },
}
