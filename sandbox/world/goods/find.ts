import type { World } from '..'
import type { Comparison, GoodsFacets, GoodsField, GoodsQuery } from '../../../src/api/product'
import { ownShop } from '../../../src/api/shop'
import { chosenFrom } from '../../outcome'
import { cheapest, type Goods } from './goods'
import { groupPrice, offerOf } from '../groups/offers'
import { shopById } from '../merchants/shops'
import { categories } from '../site/site'

// How the mall looks for goods. Fields, comparisons and orders come from outside: only those below are understood.

/** The categories that goods stand in, from the top. */
const path = ({ category_id }: Goods) => {
  const parent = categories.find(({ childlist }) => childlist.some(({ id }) => id === category_id))
  return parent ? [parent, parent.childlist.find(({ id }) => id === category_id)!] : []
}

/** A brand has the number of its first goods. */
const brandId = (world: World, brand: string) => world.goods.find(goods => goods.brand === brand)!.id

/** What its card says. */
const priceOf = (goods: Goods, type?: string) =>
  type === 'groups' ? groupPrice(cheapest(goods)) : cheapest(goods).price

const fields: Record<GoodsField, (world: World, goods: Goods, type?: string) => (string | number)[]> = {
  brand_id: (world, { brand }) => [brandId(world, brand)],
  category_attribute: (_, { attributes }) => attributes.map(({ value }) => value),
  category_id: (_, goods) => path(goods).map(({ id }) => id),
  price: (_, goods, type) => [priceOf(goods, type)],
  shop_category_id: (_, goods) => [goods.shop_category_id],
  shop_id: (_, goods) => [goods.shop_id],
}

const includes = (has: string[], wanted: string) => has.includes(wanted)

const comparisons: Record<Comparison, (has: string[], wanted: string) => boolean> = {
  '=': includes,
  FIND_IN_SET: includes,
  in: (has, wanted) => wanted.split(',').some(one => has.includes(one)),
  BETWEEN(has, wanted) {
    const [low = 0, high = Infinity] = wanted
      .split(',')
      .map(Number)
      .sort((a, b) => a - b)
    return has.some(value => low <= Number(value) && Number(value) <= high)
  },
  // "%a%,%b%" wants both, each as a whole: 50g isn't 250g.
  LIKE: (has, wanted) =>
    wanted
      .slice(1, -1)
      .split('%,%')
      .every(one => has.includes(one)),
}

/** How many have been sold, or how many to people who bought them together. */
export const sales = (world: World, { id, sold }: Goods, type?: 'groups') =>
  world.orders
    .filter(order => order.since.paid && (!type || order.type === type))
    .flatMap(({ rows }) => rows)
    .reduce((sum, row) => (row.goods_id === id ? sum + row.number : sum), type ? 0 : sold)

const measures: Record<GoodsQuery['sort'], (world: World, goods: Goods, type?: string) => number> = {
  weigh: (world, goods) => sales(world, goods) * (goods.shop_id === ownShop ? 2 : 1),
  sales: (world, goods) => sales(world, goods),
  createtime: (_, { createtime }) => createtime,
  price: (_, goods, type) => Number(priceOf(goods, type)),
}

const known = <T extends object>(table: T, name: string) => chosenFrom(table, name, '不支持的筛选条件')

/** Chinese goes without blanks: words are taken two characters at a time. */
const pieces = (text: string) => text.toLowerCase().match(/[\w.]+|[^\w\s]{1,2}/g) ?? []

const words = (world: World, goods: Goods) =>
  [goods.title, goods.brand, shopById(world, goods.shop_id)!.shopname, path(goods)[1]?.name]
    .join(' ')
    .toLowerCase()

/** A question as it comes: any text may stand anywhere. */
interface Question {
  search?: string
  sort: string
  order: string
  type?: string
  filter?: Record<string, string | number>
  op?: Record<string, string>
}

export function findGoods(world: World, { search = '', sort, order, type, filter = {}, op = {} }: Question) {
  const conditions = Object.entries(filter).map(([name, value]) => {
    const field = known(fields, name)
    const holds = known(comparisons, op[name] ?? '=')
    return (goods: Goods) => holds(field(world, goods, type).map(String), String(value))
  })
  const measure = known(measures, sort)
  const direction = order === 'desc' ? -1 : 1
  return world.goods
    .filter(goods => goods.listed && (type !== 'groups' || offerOf(goods.id)))
    .filter(goods => pieces(search).every(piece => words(world, goods).includes(piece)))
    .filter(goods => conditions.every(holds => holds(goods)))
    .map(goods => ({ goods, rank: direction * measure(world, goods, type) }))
    .sort((a, b) => a.rank - b.rank)
    .map(({ goods }) => goods)
}

/** What these goods differ in; what many of them tell comes first. */
export function facetsOf(world: World, found: Goods[]): GoodsFacets {
  const brands = new Set(found.map(({ brand }) => brand))
  const attributes = new Map<string, string[]>()
  for (const { name, value } of found.flatMap(({ attributes }) => attributes))
    attributes.set(name, [...(attributes.get(name) ?? []), value])
  return {
    brand: [...brands].map(name => ({ id: brandId(world, name), name })),
    attribute: [...attributes]
      .sort(([, a], [, b]) => b.length - a.length)
      .slice(0, 8)
      .map(([name, values]) => ({ name, value: [...new Set(values)].map(name => ({ name })) })),
  }
}
