/*
 * Serves the goods of the mall: search, details, stock, comments, and what users have marked or
 * looked at. Handlers find goods first and turn them into cards or records last, page by page.
 * Favourites and footprints share one path through interests, which picks the caller's rows and
 * lets each route shape its result. The mixed list is ordered by a number computed from the id
 * alone, so its order holds from one page to the next.
 */
import type { GoodsCard, ProductApi } from '../../src/api/product'
import { freeShop } from '../../src/api/shop'
import { refuse } from '../outcome'
import { type Answers, number, pagedAs, type Question } from '../question'
import type { World } from '../world'
import { commentRecord, commentsOn, countKinds, tagged } from '../world/goods/comments'
import { facetsOf, findGoods, sales } from '../world/goods/find'
import { type Goods, goodsById, skuById } from '../world/goods/goods'
import { countFavourites, type Interest, leaveFootprint, switchFavourite } from '../world/goods/interests'
import { goodsCard, goodsRecord } from '../world/goods/showcase'

const listedGoods = (world: World, id: number) => {
  const goods = goodsById(world, id)
  // Goods that exist but are unlisted get the same refusal as unknown ones.
  return goods?.listed ? goods : refuse('商品不存在或已下架')
}

/** One of every shop in turn, so that neighbours differ. */
const mixed = (world: World) =>
  world.goods
    .filter(goods => goods.listed && goods.shop_id !== freeShop)
    .sort((a, b) => ((a.id * 7919) % 211) - ((b.id * 7919) % 211))

/** A table that travelled in a query. */
function table(text = '{}'): Record<string, string> {
  // A missing text counts as an empty table, and Object turns a parsed null into an empty one too.
  // Text that isn't JSON throws and is refused below.
  try {
    return Object(JSON.parse(text)) as Record<string, string>
  } catch {
    return refuse('筛选条件不正确')
  }
}

function commentsAbout({ world, send }: { world: World; send: { id: string; tag: string; page: string } }) {
  const comments = commentsOn(world, number(send.id))
  // The tag narrows the list only; the statistics count all comments on the goods.
  return {
    comment: pagedAs(tagged(comments, send.tag), send.page, comment => commentRecord(world, comment)),
    statistics: countKinds(comments),
  }
}

/** What somebody has marked or looked at, with its goods as a card of the mall or of group buys. */
function interests<T>(
  { world, send, me }: Pick<Question, 'world' | 'me'> & { send: { type: string; page: string } },
  rows: Interest[],
  show: (row: Interest, goods: Goods, card: GoodsCard) => T,
) {
  // Any type other than 'groups' is treated as 'goods', both for choosing rows and for the card.
  const type = send.type === 'groups' ? 'groups' : 'goods'
  const { id } = me()
  const own = rows.filter(row => row.user === id && row.type === type)
  return pagedAs(own, send.page, row => {
    // The goods must still exist in the world, but needn't be listed, so marked goods stay visible
    // after they are taken down.
    const goods = goodsById(world, row.goods_id)!
    return show(row, goods, goodsCard(world, goods, type))
  })
}

export const productAnswers: Answers<ProductApi> = {
  'GET /corvex/product/lists': ({ world, send }) => {
    const found = findGoods(world, { ...send, filter: table(send.filter), op: table(send.op) })
    return pagedAs(found, send.page, goods => goodsCard(world, goods, send.type))
  },

  'GET /corvex/product/drawer': ({ world, send: { category_id, ...send } }) => {
    // An empty category adds no filter at all, instead of one that asks for an empty category.
    const filter: Record<string, string> = category_id ? { category_id } : {}
    return facetsOf(world, findGoods(world, { ...send, filter, sort: 'sales', order: 'desc' }))
  },

  'GET /corvex/product/goods': ({ world, send, visitor }) => {
    const goods = listedGoods(world, number(send.id))
    // Comes after the check for listed goods, so a refused request leaves no footprint. Without a
    // visitor the goods are still shown.
    if (visitor) leaveFootprint(world, { user: visitor.id, type: 'goods', goods_id: goods.id })
    return goodsRecord(world, goods, visitor?.id)
  },

  'GET /corvex/product/likes': ({ world, send }) =>
    pagedAs(mixed(world), send.page, goods => goodsCard(world, goods)),

  'GET /corvex/product/stock': ({ world, send }) =>
    (skuById(world, number(send.sku_id)) ?? refuse('商品不存在或已下架')).stock,

  'POST /corvex/product/follow': ({ world, send, me }) =>
    switchFavourite(world, { user: me().id, type: 'goods', goods_id: send.id }, listedGoods),

  'GET /corvex/product/comment': commentsAbout,
  'GET /corvex/groups/product/comment': commentsAbout,

  'GET /corvex/product/collect': question => {
    const { world, send } = question
    return interests(question, world.favourites, (_, goods, card) => {
      // Payment counts group sales alone when group buys are asked for, while like always starts
      // from sales without that restriction. With 20 sales and 2 favourites, like is 3 + 2 = 5.
      const payment = sales(world, goods, send.type === 'groups' ? 'groups' : undefined)
      const like = Math.floor(sales(world, goods) / 6) + countFavourites(world, goods.id)
      return { goods: { ...card, like, payment } }
    })
  },

  'GET /corvex/product/footprint': question =>
    interests(question, question.world.footprints, ({ goods_id, createtime }, _, { image, price }) => ({
      goods_id,
      createtime,
      goods: { image, price },
    })),
}
