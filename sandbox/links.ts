import type { IncomingMessage, ServerResponse } from 'node:http'
import type { LinkAnswers, LinkedMarket, LinkQuestion, LinksApi } from '../src/api/links'
import { settle } from './api'
import { jsonOf } from './http'
import { Outcome, refuse } from './outcome'
import { paged } from './question'
import type { World } from './world'
import { dealById, dealCategories, dealPage, findDeals, linkRow } from './world/offers/deals'

interface Question<K extends keyof LinksApi> {
  world: World
  send: LinksApi[K]['send']
  /** Where this server is reached, for whole addresses. */
  origin: string
}

/** The marketplaces under the numbers by which our own server knows them. */
const marketNumbers: Record<LinkedMarket, string> = { jd: '3', pdd: '2' }

/** What can be asked about their goods. */
const deals: {
  [K in keyof LinkAnswers]: (market: string, send: LinkQuestion, origin: string) => LinkAnswers[K]
} = {
  getCateList: market => dealCategories(market).map(({ id, name }) => ({ cate_id: id, cate_name: name })),
  getGoodsList: (market, { cate_id, title, page, limit }, origin) =>
    paged(findDeals(market, { category: Number(cate_id), words: title }), page, limit).data.map(
      linkRow(origin),
    ),
  info: (market, { good_sign }, origin) => {
    const deal = dealById(market, String(good_sign))
    return { ...linkRow(origin)(deal), sales_tip: String(deal.sold), desc_txt: '高' }
  },
  shareUrl: (market, { good_sign }, origin) => {
    const url = dealPage(origin, dealById(market, String(good_sign)))
    return market === marketNumbers.jd
      ? { data: { shortURL: url } }
      : {
          goods_promotion_url_generate_response: {
            goods_promotion_url_list: [{ url, mobile_short_url: `${url}&short=1` }],
          },
        }
  },
}

/** Ways to be driven, in the order in which the service names them. */
const rides = ['coupons', 'taxi', 'saver', 'driver']

export const linkAnswers: { [K in keyof LinksApi]: (question: Question<K>) => LinksApi[K]['data'] } = {
  'GET /api/didi/getActivityList': () => rides.map(activity => ({ activity })),
  'POST /api/didi/getLink': ({ send, origin }) =>
    rides.includes(send.activity)
      ? { data: { link: `${origin}/outside/${send.activity}` } }
      : refuse('活动已结束'),
  'POST /api/check/jdApi': ({ send, origin }) => {
    const [, market = '', operation = ''] = String(send.url).split('/')
    if (market !== send.type || !Object.hasOwn(marketNumbers, market)) refuse('平台不存在')
    if (!Object.hasOwn(deals, operation)) refuse('接口不存在')
    return deals[operation as keyof LinkAnswers](marketNumbers[send.type], send, origin)
  },
}

/** Plays the service that makes links into other platforms: a second server, which asks for no signature. */
export const answerLinks = (world: World, request: IncomingMessage, response: ServerResponse) =>
  settle(world, request, response, async (path, { searchParams }) => {
    const endpoint = `${request.method} ${path}`
    if (!Object.hasOwn(linkAnswers, endpoint)) refuse('API 接口不存在', 0, null, 404)
    const act = linkAnswers[endpoint as keyof LinksApi] as (question: object) => unknown
    const body = request.method === 'GET' ? {} : await jsonOf(request)
    const send = { ...Object.fromEntries(searchParams), ...body }
    return new Outcome(1, '', act({ world, send, origin: `http://${request.headers.host}` }))
  })
