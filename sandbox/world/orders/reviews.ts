import type { World } from '..'
import type { OrderReview, OwnComment, ShopRating, Verdict } from '../../../src/api/comment'
import { chosenFrom, refuse } from '../../outcome'
import { arePictures } from '../../uploads'
import { nextId, now } from '../clock'
import { type Comment, commentsBy } from '../goods/comments'
import { goodsById } from '../goods/goods'
import { move, type Order } from './orders'

const verdicts: Record<Verdict, { score: number; text: string }> = {
  0: { score: 5, text: '好评' },
  1: { score: 3, text: '中评' },
  2: { score: 1, text: '差评' },
}

const isScore = (value: unknown) => [1, 2, 3, 4, 5].includes(value as number)

/** The buyer says what the goods and their shop were like. That completes the order. */
export function review(world: World, order: Order, { shop, goodsList }: OrderReview) {
  if (order.state === 'done') refuse('订单已评价')
  if (order.state !== 'received') refuse('收货后才能评价')
  const { describe, logistics, service, deliver } = shop
  const rating: ShopRating = { describe, logistics, service, deliver }
  if (!Object.values(rating).every(isScore)) refuse('请给店铺评分')
  if (new Set(goodsList.map(({ id }) => id)).size < goodsList.length) refuse('每件商品只能评价一次')
  const comments = goodsList.map(({ id, comment, imgList, state }): Comment => {
    const row = order.rows.find(row => row.id === id) ?? refuse('订单中没有这件商品')
    const { score } = chosenFrom(verdicts, state, '请选择评价')
    if (!arePictures(imgList)) refuse('图片无效，请重新上传')
    return {
      id: nextId(world),
      user: order.user,
      goods_id: row.goods_id,
      score,
      content: String(comment).trim(),
      suk: row.difference,
      images: imgList,
      createtime: now(world),
    }
  })
  move(world, order, 'done')
  order.rating = rating
  world.comments.push(...comments)
}

/** What somebody has said of goods, the latest first, each with what was bought. */
export const ownComments = (world: World, user: number): OwnComment[] =>
  commentsBy(world, user).map(({ id, createtime, score, content, images, goods_id, suk }) => {
    const goods = goodsById(world, goods_id)!
    const sku = goods.skus.find(({ difference }) => difference.join(' ') === suk) ?? goods.skus[0]!
    const { image, title, price } = world.orders
      .flatMap(order => (order.user === user ? order.rows : []))
      .findLast(row => row.goods_id === goods_id && row.difference === suk) ?? {
      image: sku.thumbnail,
      title: goods.title,
      price: sku.price,
    }
    const { text } = Object.values(verdicts).find(verdict => score >= verdict.score) ?? verdicts[2]
    return {
      ...{ id, createtime, score, content, images, goods_id },
      order_goods: { image, title, price, shop_id: goods.shop_id },
      state_text: text,
    }
  })
