import Big from 'big.js'
import type { World } from '.'
import type { Flag } from '../../src/api'
import { ownShop, freeShop } from '../../src/api/shop'
import { refuse } from '../outcome'
import { catalogue, type Offer } from './catalogue'
import { day, now } from './clock'
import { categories } from './site'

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

export const cheapest = ({ skus }: Goods) =>
  skus.reduce((least, sku) => (Big(sku.price).lt(least.price) ? sku : least))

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

const views = [0, 1, 2, 3, 4]

const shelves = Object.fromEntries(
  categories.flatMap(({ childlist }) => childlist.map(({ name, id }) => [name, id])),
)

/** "礼盒版+60" is the value "礼盒版", and 60 more. */
function valueAndCharge(text: string): [value: string, charge: number] {
  const [, value = text, charge = 0] = /^(.*?)([+-]\d+)$/.exec(text) ?? []
  return [value, Number(charge)]
}

/** Every combination of one value a row. */
const combine = <T>(rows: T[][]) =>
  rows.reduce<T[][]>((made, row) => made.flatMap(start => row.map(value => [...start, value])), [[]])

function stockUp(offer: Offer, id: number, shop_id: number, today: number): Goods {
  const { specs = {}, without = [], facts, price, retail } = offer
  const images = views.map(view => `/demo/goods/${offer.icon}/${view}.svg`)
  const rows = Object.values(specs).map(row => row.map(valueAndCharge))
  const made = combine(rows).filter(values => !without.includes(values.map(([value]) => value).join('/')))
  const { 品牌: brand, ...attributes } = facts
  return {
    id,
    shop_id,
    category_id: shelves[offer.category]!,
    shop_category_id: shop_id * 10 + offer.shelf,
    title: offer.title,
    images,
    content: offer.text
      .map((words, index) => `<p>${words}</p><p><img src="${images[(index + 1) % images.length]}"></p>`)
      .join(''),
    brand,
    attributes: Object.entries(attributes).map(([name, value]) => ({ name, value })),
    freight: shop_id !== freeShop && price < 30 ? '6.00' : '0.00',
    // Alcohol is for adults.
    is_verify_card: '度数' in facts ? 1 : 0,
    createtime: today - ((id * 37) % 300) * day,
    sold: (id * 7919) % 4000,
    listed: true,
    specs: Object.keys(specs).map((name, index) => ({
      id: id * 10 + index + 1,
      name,
      values: rows[index]!.map(([value]) => value),
    })),
    skus: made.map((values, index) => {
      const charge = values.reduce((sum, [, more]) => sum + more, 0)
      const first = rows[0]?.indexOf(values[0]!) ?? 0
      return {
        id: id * 100 + index + 1,
        goods_id: id,
        difference: values.map(([value]) => value),
        price: Big(price).plus(charge).toFixed(2),
        underlined_price: Big(Math.max(retail, price + charge)).toFixed(2),
        dz_redpacket: Big(price)
          .plus(charge)
          .times(shop_id === ownShop ? 0.08 : 0.1)
          .toFixed(2),
        thumbnail: images[first % images.length]!,
        // Some have just sold out.
        stock: made.length > 3 && (id + index) % 9 === 5 ? 0 : 8 + ((id * 13 + index * 29) % 190),
      }
    }),
  }
}

export const seedGoods = (world: World): Goods[] =>
  Object.entries(catalogue).flatMap(([shop, offers]) =>
    offers.map((offer, index) =>
      stockUp(offer, offer.id ?? Number(shop) * 100 + index + 1, Number(shop), now(world)),
    ),
  )
