import type { HomeApi } from '../../src/api/home'
import { number, type Answers } from '../question'
import { goodsById } from '../world/goods/goods'
import { liveRecord, roomOnAir } from '../world/live/lives'
import {
  activeBonus,
  announcementsFor,
  countPurchases,
  lacksAccount,
  messageToTell,
  subsidies,
  winners,
} from '../world/site/news'
import { seePayouts } from '../world/money/payouts'
import { hasSeen, see } from '../world/seen'
import { goodsCard } from '../world/goods/showcase'

export const homeAnswers: Answers<HomeApi> = {
  'POST /index/getBuyNums': ({ world }) => ({ index_buy_num: countPurchases(world) }),

  'GET /corvex/page/businessGoods': ({ world, send: { ids = '' } }) =>
    [...new Set(ids.split(','))]
      .flatMap(id => goodsById(world, Number(id)) ?? [])
      .filter(goods => goods.listed)
      .map(goods => goodsCard(world, goods)),

  'GET /index/getDovenaList': ({ world }) => winners(world),
  'GET /redpacket/list': ({ world }) => winners(world, 7),
  'GET /subsidy/indexCarousel': ({ world }) => subsidies(world),

  'GET /corvex/chat/shopMsgCount': ({ world, me }) => {
    const message = messageToTell(world, me().id)
    if (message) see(world, me().id, `message ${message.id}`)
    return { from_id: message?.from ?? 0 }
  },

  'GET /index/systemNotice': ({ world, me }) => announcementsFor(world, me().id),
  'POST /index/readMsg': ({ world, send, me }) => {
    const { id } = me()
    const read = world.announcements.find(announcement => announcement.id === Number(send.msgId))
    if (read) see(world, id, `announcement ${read.id}`)
  },

  'GET /index/activeValueNotice': ({ world, me }) => {
    const bonus = activeBonus(world, me().id)
    if (!bonus) return null
    const is_read = hasSeen(world, me().id, `bonus ${bonus.id}`) ? 1 : 0
    return { id: bonus.id, bonus_amount: bonus.amount, is_read }
  },
  'GET /index/readActiveValue': ({ world, send, me }) => {
    const { id } = me()
    const bonus = activeBonus(world, id)
    if (bonus?.id === number(send.msgId)) see(world, id, `bonus ${bonus.id}`)
  },

  'GET /index/ad': ({ world, visitor }) => {
    const { campaign } = world
    const room = campaign === 'live' ? roomOnAir(world) : undefined
    const advert = { image: '/demo/popup/rooms.svg', live_image: '/demo/popup/live.svg' }
    // Whoever wants no adverts still hears of a room.
    const wanted = visitor?.ad_impressions !== 'N' || room
    return {
      ad: campaign !== 'none' && wanted ? advert : null,
      live: room ? liveRecord(world, room) : null,
    }
  },

  'GET /corvex.user/isShow': ({ world, me }) => (lacksAccount(world, me().id) ? 1 : 0),

  'GET /level/queryConfirmstatus': ({ world, me }) => {
    const { id, level_id } = me()
    const is_show = level_id > 1 && !hasSeen(world, id, `level ${level_id}`)
    see(world, id, `level ${level_id}`)
    return { is_show }
  },

  'POST /index/delRedis': ({ world, send, me }) => seePayouts(world, me().id, send.type),
}
