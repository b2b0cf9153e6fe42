import Big from 'big.js'
import type { World } from '..'
import type { Flag } from '../../../src/api'
import { freeShop } from '../../../src/api/shop'
import { refuse } from '../../outcome'

export interface Sku {
  id: number
  goods_id: number
  /** One value for each spec row. */
  difference: string[]
  price: string
  underlined_price: string
  /** What the buyer gets back in red packets. */
  dz_redpacket: string
  thumbnail: string
  stock: number
}

export interface Goods {
  id: number
  shop_id: number
  /** Its place in the mall, and on the shelves of its shop. */
  category_id: number
  shop_category_id: number
  title: string
  images: string[]
  /** The description, as HTML. */
  content: string
  brand: string
  attributes: { name: string; value: string }[]
  freight: string
  is_verify_card: Flag
  createtime: number
  /** Sold before the orders that are on record. */
  sold: number
  /** Seen in the shop and in lists. */
  listed: boolean
  specs: { id: number; name: string; values: string[] }[]
  /** Goods without spec rows have one of these too. */
  skus: Sku[]
}

export const goodsById = (world: World, id: number) => world.goods.find(goods => goods.id === id)

/** Its `goods_id` leads to the goods. */
export const skuById = (world: World, id: number) =>
  world.goods.flatMap(goods => goods.skus).find(sku => sku.id === id)

/** What names the price of goods: the lowest that can be bought. Free goods keep one price, whatever sells out. */
export function cheapest({ shop_id, skus }: Goods) {
  const inStock = skus.filter(({ stock }) => stock > 0 && shop_id !== freeShop)
  return (inStock.length ? inStock : skus).reduce((least, sku) =>
    Big(sku.price).lt(least.price) ? sku : least,
  )
}

interface Line {
  sku_id: number
  number: number
}

/** Takes all lines out of stock, or refuses and takes none. */
export function takeStock(world: World, lines: Line[]) {
  const wanted = new Map<number, number>()
  for (const { sku_id, number } of lines) wanted.set(sku_id, (wanted.get(sku_id) ?? 0) + number)
  const taken = [...wanted].map(([id, number]) => {
    const sku = skuById(world, id)
    const goods = sku && goodsById(world, sku.goods_id)
    if (!sku || !goods?.listed) return refuse('商品已下架')
    if (!Number.isInteger(number) || number < 1) refuse('购买数量不正确')
    if (sku.stock < number) refuse(`“${goods.title}”库存不足`)
    return { sku, number }
  })
  for (const { sku, number } of taken) sku.stock -= number
}

/** What was not bought after all goes back. */
export function returnStock(world: World, lines: Line[]) {
  for (const { sku_id, number } of lines) {
    const sku = skuById(world, sku_id)
    if (sku) sku.stock += number
  }
}
