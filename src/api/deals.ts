/** Marketplaces by their numbers: Taobao, Pinduoduo, JD, Douyin. */
export type Platform = 1 | 2 | 3 | 2102

/** Goods of another marketplace. */
export interface CpsGoods {
  item_id: string
  /** A whole address. */ cover_image: string
  title: string
  /** With the coupon. */ discount_price: string
  price: string
  month_sales: number
  /** What sharing it earns. */ record: string
  /** Twice the highest subsidy, in fen. */ fl_commission_amount: number
  shop_name: string
}

export interface CpsGoodsDetail {
  /** Leads to the goods, with the coupon and without. */
  coupon_click_url: string
  click_url: string
  /** Whole addresses. */ images: string[]
  title: string
  discount_price: string
  price: string
  fl_commission: string | 0
  sell_out: number
  coupon_money: string
  coupon_starttime: string
  coupon_endtime: string
  shop_name: string
  /** What people think of the shop. */
  dsr_info?: { descriptionMatch: string; serviceAttitude: string; deliverySpeed: string }
}

/** How found goods are sorted; the last one ends in a blank. */
export type DealSort = '' | 'month_sales_des' | 'discount_price_des' | 'discount_price_asc '

/** Goods of other marketplaces. Code 4001 asks to agree first on the page at `data.url`. */
export interface DealsApi {
  'GET /cps.shopping/categories': {
    send: { type: Platform; parent_id: 0; mode: 0 }
    data: { id: number; name: string }[]
  }
  /** Of a category, or all those of Douyin. */
  'GET /cps.shopping/categoryGoodsList': {
    send: { category_id?: number; sort?: 'month_sales_des'; type?: 'dy'; page: number }
    data: CpsGoods[]
  }
  'GET /cps.shopping/pddTop': { send: { page: number }; data: CpsGoods[] }
  'GET /cps.shopping/search': {
    send: { type: Platform; keyword: string; page: number; sort: DealSort }
    data: CpsGoods[]
  }
  'GET /cps.shopping/detail': {
    send: { platform_id: Platform; item_id: string; page?: number }
    data: CpsGoodsDetail
  }
}
