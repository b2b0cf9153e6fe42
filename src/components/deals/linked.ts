import type { LinkAnswers, LinkedMarket, LinkGoods, LinkQuestion } from '@/api/links'
import { toCents } from '@/corvex'
import { now } from '@/platform/clock'
import { callLinks } from '@/platform/links'
import { mapReply, type Reply } from '@/platform/request'
import { rowsOf } from '@/ui/lists/paged'
import { jdApp, pinduoduoApp } from './apps'
import type { Deal, DealDetail, Source, Way } from './deals'

/** What is earned by sharing goods, and the highest subsidy for them. */
export const halfOf = (commission: string | number) => toCents(Number(commission) / 2)

function toDeal(goods: LinkGoods): Deal {
  const gain = halfOf(goods.commission)
  return {
    id: goods.goods_sign,
    image: goods.goods_image_url,
    title: goods.goods_name,
    price: goods.min_normal_price,
    old: goods.price,
    gains: [`分享赚${gain}元`, `最高补贴${gain}元`],
    shop: goods.mall_name,
  }
}

const toDeals = (rows: LinkGoods[]) => rowsOf(rows).map(toDeal)

/** The link service tells of the goods of these marketplaces. */
export function linked(type: LinkedMarket): Source {
  /** One address takes every question. */
  const ask = <K extends keyof LinkAnswers>(
    operation: K,
    { title, cate_id, good_sign, page, limit }: Omit<LinkQuestion, 'url' | 'type' | 'timestamp'> = {},
  ) => {
    const url = `api/${type}/${operation}` as const
    const timestamp = Math.floor(now() / 1000)
    const question = { title, cate_id, url, type, good_sign, timestamp, page, limit }
    return callLinks('POST /api/check/jdApi', question) as Promise<Reply<LinkAnswers[K]>>
  }

  return {
    categories: () =>
      mapReply(ask('getCateList'), rows =>
        rowsOf(rows).map(({ cate_id, cate_name }) => ({ id: cate_id, name: cate_name })),
      ),
    list: (page, cate_id) => mapReply(ask('getGoodsList', { cate_id, page, limit: 20 }), toDeals),
    sorts: [],
    search: (page, title) => mapReply(ask('getGoodsList', { title, cate_id: 0, page, limit: 20 }), toDeals),
    detail: good_sign =>
      mapReply(ask('info', { good_sign }), (goods): DealDetail => ({
        images: [goods.goods_image_url],
        title: goods.goods_name,
        price: goods.min_normal_price,
        old: goods.price,
        gain: Number(goods.commission) ? `赚${goods.commission}` : undefined,
        sold: goods.sales_tip || 0,
        shop: goods.mall_name,
        scores: goods.desc_txt ? { 宝贝描述: goods.desc_txt, 买家服务: '--', 处理速度: '--' } : {},
      })),
    wayTo: (good_sign, from) =>
      mapReply(ask('shareUrl', { good_sign }), (answer): Way => {
        if (type === 'jd') {
          const link = answer.data?.shortURL ?? ''
          return { app: link && jdApp(link), web: link }
        }
        const link = answer.goods_promotion_url_generate_response?.goods_promotion_url_list[0]
        if (!link) return { web: '' }
        return { app: pinduoduoApp(link.url), web: from === 'goods' ? link.mobile_short_url : link.url }
      }),
  }
}
