/*
 * Turns stored goods into the shapes that the app reads: a card for lists, a short shelf for a
 * shop and the full record for a page. The record is built on the card and the shelf picks its
 * fields from it, so all three take their price from the same cheapest SKU. Nothing is stored
 * here; prices, comments and favourites are worked out anew on each call.
 */
import Big from 'big.js'
import type { World } from '..'
import type * as api from '../../../src/api/product'
import { commentRecord, commentsOn, countTags, tagged } from './comments'
import { couponsOf } from '../coupons/coupons'
import { cheapest, type Goods } from './goods'
import { groupCard } from '../groups/offers'
import { isFavourite } from './interests'
import { roomSelling } from '../live/lives'
import { shopById, shopRecord } from '../merchants/shops'

// Goods as the app gets them.

export function goodsCard(world: World, goods: Goods, type?: string): api.GoodsCard {
  // Price and red packet come from one SKU, so they belong together. With 20.00 sold out and 25.00
  // in stock the card says 25.00, but in the free shop it stays at 20.00. Goods need at least one
  // SKU, since the search for the cheapest throws on an empty list.
  const { price, dz_redpacket } = cheapest(goods)
  const comments = commentsOn(world, goods.id)
  const room = roomSelling(world, goods.id)
  // The group fields are spread last and so win over the same names above them; for other types a
  // spread false adds nothing.
  return {
    id: goods.id,
    title: goods.title,
    image: goods.images[0]!,
    price,
    // As the page of the goods says it: that of the dearest.
    underlined_price: Big(Math.max(...goods.skus.map(sku => Number(sku.underlined_price)))).toFixed(2),
    dz_redpacket,
    shop_id: goods.shop_id,
    shop: { isself: shopById(world, goods.shop_id)!.isself },
    comment: comments.length,
    praise: tagged(comments, 'good').length,
    isLive: room && { id: room.id },
    ...(type === 'groups' && groupCard(goods, cheapest(goods))),
  }
}

/** What a shop has to offer, in short. */
export const shelfOf = (world: World, shop_id: number) =>
  world.goods
    .filter(goods => goods.shop_id === shop_id && goods.listed)
    .slice(0, 8)
    .map(goods => {
      const { id, title, image, price, underlined_price } = goodsCard(world, goods)
      return { id, title, image, price, underlined_price }
    })

const latest = 3
const recommended = 6

export function goodsRecord(world: World, goods: Goods, visitor?: number): api.Goods {
  const shop = shopById(world, goods.shop_id)!
  const comments = commentsOn(world, goods.id)
  // Asked for without a type, so no group fields get into the record.
  const card = goodsCard(world, goods)
  // The card goes first, so that the full shop record replaces its short one. Comments are cut to
  // the first three, while the counts are taken over all of them.
  return {
    ...card,
    shop: shopRecord(world, shop, visitor),
    shop_category_id: goods.shop_category_id,
    images: goods.images,
    content: goods.content,
    min_price: card.price,
    max_price: Big(Math.max(...goods.skus.map(({ price }) => Number(price)))).toFixed(2),
    is_verify_card: goods.is_verify_card,
    activity_type: 'goods',
    freight: { price: goods.freight },
    coupon: couponsOf(world, shop.id, Number(card.price), visitor),
    follow: visitor !== undefined && isFavourite(world, { user: visitor, type: 'goods', goods_id: goods.id }),
    moderate: tagged(comments, 'pertinent').length,
    negative: tagged(comments, 'poor').length,
    comment_list: {
      data: comments.slice(0, latest).map(comment => commentRecord(world, comment)),
      figure: tagged(comments, 'figure').length,
      tag: countTags(comments),
    },
    shop_recommend: world.goods
      .filter(other => other.shop_id === shop.id && other !== goods && other.listed)
      .slice(0, recommended)
      .map(other => ({
        id: other.id,
        title: other.title,
        image: other.images[0]!,
        price: cheapest(other).price,
      })),
    brand: { name: goods.brand },
    category_attribute: Object.fromEntries(goods.attributes.map(({ name, value }) => [name, value])),
    spu: goods.specs.map(({ id, name, values }) => ({ id, name, item: values.map(name => ({ name })) })),
    sku: goods.skus.map(sku => ({ ...sku, market_price: sku.underlined_price })),
  }
}
