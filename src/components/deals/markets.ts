import type { OfferPlace } from '@/api/offers'
import type { Link } from '@/pages'
import type { Source } from './deals'
import { linked } from './linked'
import { shopping } from './shopping'

export interface Market {
  /** As the addresses of the search and of goods name it. */
  type: string
  name: string
  source: Source
  /** How its list looks from above. */
  head: { title: string; text: string; icon: string; colour: string; place: OfferPlace; unshared?: boolean }
  /** Covers the screen until the first goods of a list are there. */ mask?: string
  search: Link
  /** The page of its goods, where a list leads to one. */ goods?: Link
}

const taobao = {
  name: '淘宝',
  icon: 'i-fluent-emoji-flat-shopping-bags',
  colour: '#f2500c',
  place: 'tb',
} as const
const pinduoduo = {
  name: '拼多多',
  icon: 'i-fluent-emoji-flat-wrapped-gift',
  colour: '#d8281f',
  place: 'pdd',
} as const
const jingdong = {
  name: '京东',
  icon: 'i-fluent-emoji-flat-package',
  colour: '#c9181e',
  place: 'jd',
} as const
const douyin = {
  name: '抖音',
  icon: 'i-fluent-emoji-flat-red-heart',
  colour: '#1d1f2b',
  place: 'dy',
} as const

const market = (
  { name, ...looks }: { name: string; icon: string; colour: string; place: OfferPlace },
  text: string,
  { unshared, ...about }: Omit<Market, 'name' | 'head'> & { unshared?: boolean },
): Market => ({ ...about, name, head: { ...looks, title: `${name}特卖`, text, unshared } })

const ours = { search: '/pages/cps/search' } as const
const outside = {
  search: '/pages/cps/search1',
  goods: '/pages/cps/goods_detail1',
  mask: '加载中',
  unshared: true,
} as const

/** Where the goods of other marketplaces come from. Two of these can be reached in two ways. */
export const markets = {
  taobao: market(taobao, '笔笔领券，单单立减', { ...ours, type: '1', source: shopping(1) }),
  pinduoduo: market(pinduoduo, '千万爆款应有尽有，点击查看商品详情', {
    ...ours,
    type: '2',
    source: shopping(2),
    mask: '数据加载中',
  }),
  jingdong: market(jingdong, '特卖商城天天有特价，单单优惠享不停', {
    ...ours,
    type: '3',
    source: shopping(3),
  }),
  douyin: market(douyin, '刷到喜欢的，领了红包再买', {
    ...ours,
    type: '2102',
    source: shopping(2102),
    unshared: true,
  }),
  linkedJingdong: market(jingdong, '先领券，再下单', { ...outside, type: 'jd', source: linked('jd') }),
  linkedPinduoduo: market(pinduoduo, '先领券，再下单', { ...outside, type: 'pdd', source: linked('pdd') }),
}

export type MarketName = keyof typeof markets

export const marketOf = (type: string | undefined, otherwise: MarketName): Market =>
  Object.values(markets).find(market => market.type === type) ?? markets[otherwise]
