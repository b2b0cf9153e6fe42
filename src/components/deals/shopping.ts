import type { CpsGoods, DealSort, Platform } from '@/api/deals'
import { toCents } from '@/corvex'
import { call, mapReply } from '@/platform/request'
import { rowsOf } from '@/ui/lists/paged'
import type { Deal, DealDetail, Source } from './deals'
import { pinduoduoApp } from './apps'

/** Sorted by price, the dearest come first and then the cheapest. */
const sorts: DealSort[] = ['', 'month_sales_des', 'discount_price_des', 'discount_price_asc ']

/** The highest subsidy for goods. */
export const subsidyOf = (commission: string | number) => toCents(Number(commission) / 200)

const dealOf =
  (platform: Platform) =>
  (goods: CpsGoods): Deal => ({
    id: goods.item_id,
    image: goods.cover_image,
    title: goods.title,
    price: goods.discount_price,
    old: goods.price,
    sold: goods.month_sales,
    gains:
      platform === 2102
        ? [`数据红包${goods.record}D`]
        : [`分享赚${goods.record}元`, `最高补贴${subsidyOf(goods.fl_commission_amount)}元`],
    shop: goods.shop_name,
  })

/** Our own server tells of the goods of these marketplaces. */
export function shopping(type: Platform): Source {
  const toDeals = (rows: CpsGoods[]) => rowsOf(rows).map(dealOf(type))
  const lists: Record<Platform, Source['list']> = {
    1: ofCategory,
    2: page => mapReply(call('GET /cps.shopping/pddTop', { page }), toDeals),
    3: ofCategory,
    2102: page => mapReply(call('GET /cps.shopping/categoryGoodsList', { type: 'dy', page }), toDeals),
  }

  function ofCategory(page: number, category_id: number) {
    const send = { category_id, sort: 'month_sales_des', page } as const
    return mapReply(call('GET /cps.shopping/categoryGoodsList', send), toDeals)
  }

  return {
    categories:
      lists[type] === ofCategory
        ? () => call('GET /cps.shopping/categories', { type, parent_id: 0, mode: 0 })
        : undefined,
    list: lists[type],
    sorts: ['综合', '销量', '价格'],
    search: (page, keyword, sort) =>
      mapReply(call('GET /cps.shopping/search', { type, keyword, page, sort: sorts[sort]! }), toDeals),
    detail: item_id =>
      mapReply(call('GET /cps.shopping/detail', { platform_id: type, item_id }), (goods): DealDetail => ({
        images: goods.images,
        title: goods.title,
        price: goods.discount_price,
        old: goods.price,
        gain: goods.fl_commission || undefined,
        sold: goods.sell_out,
        coupon: {
          money: goods.coupon_money,
          from: goods.coupon_starttime,
          until: goods.coupon_endtime,
        },
        shop: goods.shop_name,
        scores: goods.dsr_info
          ? {
              宝贝描述: goods.dsr_info.descriptionMatch,
              买家服务: goods.dsr_info.serviceAttitude,
              处理速度: goods.dsr_info.deliverySpeed,
            }
          : {},
        way: { web: goods.click_url, app: pinduoduoApp(goods.click_url) },
      })),
    wayTo: (item_id, _, page) =>
      mapReply(call('GET /cps.shopping/detail', { platform_id: type, item_id, page }), goods => ({
        web: goods.coupon_click_url,
      })),
  }
}
