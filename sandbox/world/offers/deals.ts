import Big from 'big.js'
import type { CpsGoods, CpsGoodsDetail, DealSort } from '../../../src/api/deals'
import type { LinkGoods } from '../../../src/api/links'
import { chosenFrom, refuse } from '../../outcome'
import { fits } from '../fits'
import { dealPacks, dealShelves } from './dealGoods'

/** Goods of a marketplace with a coupon for them. */
interface Deal {
  id: string
  category: number
  title: string
  icon: string
  /** From where its picture shows it. */ view: number
  price: Big
  coupon: number
  sold: number
  shop: string
}

/** Each has its prices and shops, and marks its goods by a letter. */
const markets: Record<string, { letter: string; level: number; shop: string }> = {
  1: { letter: 't', level: 1, shop: '优品店' },
  2: { letter: 'p', level: 0.9, shop: '工厂店' },
  3: { letter: 'j', level: 1.08, shop: '自营旗舰店' },
  2102: { letter: 'd', level: 0.97, shop: '直播间' },
}

const shelves = Object.entries(dealShelves)

const categoryId = (market: string, index: number) => Number(market) * 100 + index + 1

export const dealCategories = (market: string) =>
  Object.hasOwn(markets, market)
    ? shelves.map(([name], index) => ({ id: categoryId(market, index), name }))
    : refuse('平台不存在')

const dealsOf = (market: string): Deal[] => {
  const { letter, level, shop } = markets[market]!
  return dealPacks.flatMap(([pack, times], view) =>
    shelves.flatMap(([name, shelf], index) =>
      shelf.map(([icon, title, price], place) => {
        const number = view * 100 + index * 10 + place
        return {
          id: `${letter}${1000 + number}`,
          category: categoryId(market, index),
          title: `${title} ${pack}`,
          icon,
          view,
          price: Big(price).times(times).times(level).round(1),
          coupon: Math.ceil(price * times * 0.12),
          sold: ((number * 7919 + letter.charCodeAt(0) * 131) % 9700) + 12,
          shop: `${name}${shop}`,
        }
      }),
    ),
  )
}

const all = Object.fromEntries(Object.keys(markets).map(market => [market, dealsOf(market)]))

const reduced = ({ price, coupon }: Deal) => price.minus(coupon)

/** What the marketplace pays for it: a half for sharing it, a half as a subsidy. */
const commission = (deal: Deal) => reduced(deal).times(0.06).round(2)
const share = (deal: Deal) => commission(deal).div(2).round(2, Big.roundDown).toFixed(2)

const bySales = (a: Deal, b: Deal) => b.sold - a.sold
const byPrice = (a: Deal, b: Deal) => reduced(a).cmp(reduced(b))

const orders: Record<DealSort, ((a: Deal, b: Deal) => number) | undefined> = {
  '': undefined,
  month_sales_des: bySales,
  discount_price_des: (a, b) => byPrice(b, a),
  'discount_price_asc ': byPrice,
}

/** The goods of a marketplace: of a category, or with these words in their names. */
export function findDeals(
  market: string,
  { category, words = '', sort = '' }: { category?: number; words?: string; sort?: string } = {},
) {
  const goods = chosenFrom(all, market, '平台不存在')
  const found = goods.filter(deal => (!category || deal.category === category) && fits(words, deal.title))
  const order = Object.hasOwn(orders, sort) ? orders[sort as DealSort] : undefined
  return order ? found.sort(order) : found
}

export const dealById = (market: string, id: string) =>
  findDeals(market).find(deal => deal.id === id) ?? refuse('商品已下架')

/** In which marketplace a category is. */
export const marketOf = (category: number) => String(Math.floor(category / 100))

const picture = (origin: string, { icon, view }: Deal, turn = 0) =>
  `${origin}/cdn/demo/goods/${icon}/${(view + turn) % 3}.svg`

export const dealRow =
  (origin: string) =>
  (deal: Deal): CpsGoods => ({
    item_id: deal.id,
    cover_image: picture(origin, deal),
    title: deal.title,
    discount_price: reduced(deal).toFixed(2),
    price: deal.price.toFixed(2),
    month_sales: deal.sold,
    record: share(deal),
    fl_commission_amount: Number(commission(deal).times(100)),
    shop_name: deal.shop,
  })

/** Where a marketplace sells it. */
export const dealPage = (origin: string, { id }: Deal) => `${origin}/outside/deal?goods=${id}`

export const dealDetail = (origin: string, deal: Deal, from: string, until: string): CpsGoodsDetail => ({
  coupon_click_url: `${dealPage(origin, deal)}&coupon=${deal.coupon}`,
  click_url: dealPage(origin, deal),
  images: [0, 1, 2].map(turn => picture(origin, deal, turn)),
  title: deal.title,
  discount_price: reduced(deal).toFixed(2),
  price: deal.price.toFixed(2),
  fl_commission: `赚${share(deal)}`,
  sell_out: deal.sold,
  coupon_money: String(deal.coupon),
  coupon_starttime: from,
  coupon_endtime: until,
  shop_name: deal.shop,
  dsr_info: { descriptionMatch: '4.9', serviceAttitude: '4.8', deliverySpeed: '4.8' },
})

export const linkRow =
  (origin: string) =>
  (deal: Deal): LinkGoods => ({
    goods_sign: deal.id,
    goods_image_url: picture(origin, deal),
    goods_name: deal.title,
    min_normal_price: reduced(deal).toFixed(2),
    price: deal.price.toFixed(2),
    commission: commission(deal).toFixed(2),
    mall_name: deal.shop,
  })
