/*
 * Answers requests for banners, region tiles, promotion links, advertising lines and third-party
 * orders. The advertising lines are constant text, while the links are built on the request's own
 * origin. Only the order list reads the world directly here.
 */
import type { OffersApi } from '../../src/api/offers'
import { refuse } from '../outcome'
import { paged, type Answers } from '../question'
import { placeBanners, regionTiles } from '../world/site/site'
import { activityOf, isOffer } from '../world/offers/activities'
import { orderRow, ordersOn } from '../world/offers/orders'

export const offersAnswers: Answers<OffersApi> = {
  'GET /index/banner': ({ send, origin }) => placeBanners(send.type, origin),
  'GET /index/multiRegion': () => regionTiles,
  'GET /cps.shopping/cpsUrl'({ send, origin, me }) {
    me()
    return isOffer(send.id) ? { click_url: `${origin}/outside/promotion` } : refuse('活动已结束')
  },
  'GET /jutuike/unionAct'({ send, origin, me }) {
    me()
    return activityOf(send.act_id, origin)
  },
  'GET /cps.newlink/getUrl': ({ origin }) => ({ url: `${origin}/outside/refuel` }),
  'GET /index/getCzbAd': () => [
    '刚刚有用户加油省了36元',
    '92号、95号汽油每升直降',
    '礼金卡自动抵扣，不用手动领券',
  ],
  'GET /index/getMobileAd': () => ['三网话费都能充', '礼金卡自动抵扣，充值还有补贴', '一般10分钟内到账'],
  'GET /index/getpowerAd': () => ['全国各省都能交', '礼金卡自动抵扣，充值还有补贴', '一般10分钟内到账'],
  'POST /thirdorder/getThirdOrder': ({ world, send, me }) => {
    // The ids travel as one comma-separated text: "12,15" becomes [12, 15].
    const orders = ordersOn(world, me().id, String(send.id).split(',').map(Number))
    // Filtering comes before paging, so a page of refunds is filled with refunds. Types other than
    // 2 keep them all.
    const wanted = send.type === 2 ? orders.filter(({ refunded }) => refunded) : orders
    return paged(wanted, send.page).data.map(orderRow)
  },
}
