import Big from 'big.js'
import type { World } from '..'
import { freeShop, ownShop } from '../../../src/api/shop'
import { getRedPercent } from '../../../src/corvex/sums'
import { day, nextId, now } from '../clock'
import { type Shop, shopById } from '../merchants/shops'
import { crowd, demo } from '../people/demo'
import { categories } from '../site/site'
import { catalogue, type Offer } from './catalogue'
import { asides } from './catalogue/commonReviews'
import { firstGoods } from './catalogue/firstGoods'
import type { Comment } from './comments'
import { type Goods, type Sku, skuById } from './goods'
import type { Interest } from './interests'
import type { Searched } from './searches'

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

/** In percent of the price. What a shop of the alliance gives is written on its sign. */
const redRate = ({ id, discount }: Shop) =>
  id === ownShop ? 8 : id === freeShop ? 10 : getRedPercent(discount)

function stockUp(offer: Offer, id: number, shop: Shop, today: number): Goods {
  const { id: shop_id } = shop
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
        dz_redpacket: Big(price).plus(charge).times(redRate(shop)).div(100).toFixed(2),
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
      stockUp(offer, offer.id ?? Number(shop) * 100 + index + 1, shopById(world, Number(shop))!, now(world)),
    ),
  )

/** Puts the first goods on the shelves of a new shop. */
export function fillShelves(world: World, shop: Shop) {
  if (!shop.category.length) shop.category = [{ id: shop.id * 10 + 1, name: '新店上架' }]
  world.goods.push(...firstGoods.map(offer => stockUp(offer, nextId(world), shop, now(world))))
}

/** Whoever names a colour or a size in their review has bought that one, and others this or that. */
function boughtOf(skus: Sku[], review: string, turn: number) {
  const named = ({ difference }: Sku) => difference.filter(value => review.includes(value)).length
  const most = Math.max(...skus.map(named))
  const fitting = skus.filter(sku => named(sku) === most)
  return fitting[turn % fitting.length]!.difference.join(' ')
}

/** What the member has said of what they bought. */
const ownWords = [
  {
    sku: 40103,
    daysAgo: 34,
    score: 5,
    content: '第二次买了，味道一如既往，包装也很用心。',
    images: ['/demo/goods/teapot/1.svg', '/demo/goods/teapot/3.svg'],
  },
]

export function seedComments(world: World): Comment[] {
  const buyers = crowd(world).map(person => person.id)
  const today = now(world)
  const about = ({ id, skus, images }: Goods, reviews: (typeof asides)[number][]) =>
    reviews.map(([score, content, pictures = 0], index) => ({
      id: nextId(world),
      user: buyers[(id * 5 + index * 7) % buyers.length]!,
      goods_id: id,
      score,
      content,
      suk: boughtOf(skus, content, id + index * 11),
      images: Array.from({ length: pictures }, (_, place) => images[(index + place + 1) % images.length]!),
      createtime: today - (index * 3 + (id % 5)) * day - ((id * 7919 + index * 3571) % day),
    }))
  const said = ownWords.map(({ sku, daysAgo, ...words }): Comment => {
    const { goods_id, difference } = skuById(world, sku)!
    const when = { id: nextId(world), createtime: Math.floor(today - daysAgo * day) }
    return { ...when, user: demo.member, goods_id, suk: difference.join(' '), ...words }
  })
  const heard = world.goods.flatMap(goods => {
    const own = Object.values(catalogue)
      .flat()
      .find(({ title }) => title === goods.title)!.reviews
    const others = asides.filter(
      (_, index) => (goods.id * 11 + index * 7) % asides.length < 4 + ((goods.id * 5) % 9),
    )
    return about(goods, [...own, ...others])
  })
  return [...heard, ...said]
}

const seed =
  (ids: Record<Interest['type'], number[]>, apart: number) =>
  (world: World): Interest[] =>
    (['goods', 'groups'] as const).flatMap(type =>
      ids[type].map((goods_id, index) => ({
        user: demo.member,
        type,
        goods_id,
        createtime: now(world) - Math.floor((index + 1) * apart * day),
      })),
    )

export const seedFavourites = seed({ goods: [401, 702, 1001, 501, 204], groups: [501, 503] }, 4)
export const seedFootprints = seed(
  { goods: [1, 401, 702, 502, 1002, 905, 801, 1101, 603, 204, 102, 701], groups: [501, 503, 801, 902, 1001] },
  0.4,
)

/** The first ten are on everybody's list: the mall's own shop has such goods, too. */
export const seedSearches = (): Searched[] =>
  [
    ...['保温杯', '空气炸锅', '抽纸', '充电器', '毛巾', '云音箱', '扫码枪', '长绒棉', '打印机', '氮化镓'],
    ...['普洱茶', '降噪耳机', '中秋礼盒', '草莓', '运动鞋', '四件套', '积木', '坚果', '机械键盘', '连衣裙'],
  ].map((keywords, index) => ({ id: index + 1, keywords, times: 900 - index * 40 }))
