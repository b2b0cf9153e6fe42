import type { Nothing } from '.'

/**
 * What the link service answers. It speaks for other platforms, lies on a server of its own, and takes no signature: ask it
 * by `callLinks`.
 */
export interface LinksApi {
  /** Ways to be driven, each under the key by which its link is asked for. */
  'GET /api/didi/getActivityList': { send: Nothing; data: { activity: string }[] }
  'POST /api/didi/getLink': { send: { activity: string }; data: { data: { link: string } } }
  /** All that is asked about goods of marketplaces. */
  'POST /api/check/jdApi': { send: LinkQuestion; data: LinkAnswers[keyof LinkAnswers] }
}

/** Marketplaces of which the link service tells. */
export type LinkedMarket = 'jd' | 'pdd'

/** What is asked of a marketplace: `url` names it, as "api/jd/getCateList" does. */
export interface LinkQuestion {
  url: `api/${LinkedMarket}/${'getCateList' | 'getGoodsList' | 'info' | 'shareUrl'}`
  type: LinkedMarket
  /** In seconds. */ timestamp: number
  cate_id?: number
  title?: string
  page?: number
  limit?: 20
  good_sign?: string
}

export interface LinkGoods {
  goods_sign: string
  goods_image_url: string
  goods_name: string
  /** With the coupon. */ min_normal_price: string
  price: string
  commission: string
  mall_name: string
}

/** What `url` asks for decides which of these is the answer. */
export interface LinkAnswers {
  getCateList: { cate_id: number; cate_name: string }[]
  getGoodsList: LinkGoods[]
  info: LinkGoods & { sales_tip: string; /** What people think of the shop. */ desc_txt?: string }
  /** Links to goods, for JD and for Pinduoduo. */
  shareUrl: {
    data?: { shortURL: string }
    goods_promotion_url_generate_response?: {
      goods_promotion_url_list: { url: string; mobile_short_url: string }[]
    }
  }
}
