import type { Reply } from '@/platform/request'

/** Goods of another marketplace, whichever server tells of them. */
export interface Deal {
  id: string
  /** A whole address. */ image: string
  title: string
  /** With the coupon. */ price: string
  old: string
  sold?: number
  /** What it brings. */ gains: string[]
  shop: string
}

export interface DealDetail {
  images: string[]
  title: string
  price: string
  old: string
  gain?: string
  /** Some marketplaces say it in words, as "10万+". */ sold: number | string
  coupon?: { money: string; from: string; until: string }
  shop: string
  /** What people think of the shop, by what it is. */
  scores: Record<string, string>
  /** Where it is sold, if that is known already. */
  way?: Way
}

/** Leads to goods: by the marketplace's app, where it is there, or by the web. */
export interface Way {
  app?: string
  web: string
}

export interface Category {
  id: number
  name: string
}

/** A server that tells of the goods of a marketplace. Lists come page by page, without a count. */
export interface Source {
  /** Each has a list of its own, where there are some. */
  categories?: () => Promise<Reply<Category[]>>
  list: (page: number, category: number) => Promise<Reply<Deal[]>>
  search: (page: number, keyword: string, sort: number) => Promise<Reply<Deal[]>>
  /** How search results can be sorted: names of tabs. */
  sorts: string[]
  detail: (id: string) => Promise<Reply<DealDetail>>
  /** From the goods' own page, or a page of a list. */
  wayTo: (id: string, from: 'goods' | 'list', page?: number) => Promise<Reply<Way>>
}
