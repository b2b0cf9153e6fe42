import type { ChatApi } from '../../src/api/chat'
import { deliver, groupsWith, isOnline, tie } from '../connections'
import { chatOrders } from '../frames/chat'
import { greet, hasTurned, hearService } from '../frames/service'
import { refuse } from '../outcome'
import {
  chatGoods,
  clearConversation,
  conversations,
  countService,
  historyOf,
  readMessages,
  withdraw,
} from '../world/chat/messages'
import { readNotices } from '../world/chat/notices'
import { goodsById } from '../world/goods/goods'
import { payoutFrame, payoutsToTell } from '../world/money/payouts'
import { roomByGroup } from '../world/live/lives'
import { renewRoom } from '../world/live/talk'
import { personById, service } from '../world/people/people'
import { merchantById, merchantOf, signOf } from '../world/merchants/merchants'
import { type Answers, paged } from '../question'

export const chatAnswers: Answers<ChatApi> = {
  'POST /corvex/chat/shake': ({ world, send, token, visitor }) => {
    tie(world, send.client_id, token)
    for (const group of groupsWith(world, token)) renewRoom(world, roomByGroup(world, group))
    if (visitor)
      for (const payout of payoutsToTell(world, visitor.id))
        deliver(world, visitor.id, payoutFrame(world, payout))
    return send.client_id
  },
  'GET /corvex/chat/lists': ({ world, me }) => conversations(world, me().id),
  'POST /corvex/chat/getNoReadService': ({ world, me }) => countService(world, me().id),
  'POST /corvex/chat/del': ({ world, send, me }) => clearConversation(world, me().id, send.id),
  'POST /corvex/chat/clear': ({ world, send, me }) => readMessages(world, me().id, send.id),
  'POST /corvex/chat/read': ({ world, me }) => {
    readMessages(world, me().id)
    readNotices(world, me().id)
  },
  'POST /corvex/chat/getShopChat': ({ world, send: { id, status }, me }) => {
    const merchant = status === '2' ? merchantOf(world, Number(id)) : merchantById(world, Number(id))
    const person = personById(world, status === '1' ? Number(id) : (merchant?.owner ?? 0))
    if (!person) return refuse('没有找到聊天对象')
    if (person.id === me().id) return refuse('不能和自己聊天')
    // There is always somebody behind the counter.
    if (status !== '1' && merchant) {
      const { id, shopname, avatar } = signOf(world, merchant)
      return { user_id: person.id, id, shopname, avatar, isOnline: 1 }
    }
    const { nickname: shopname, avatar } = person
    return {
      user_id: person.id,
      id: person.id,
      shopname,
      avatar,
      isOnline: isOnline(world, person.id) ? 1 : 0,
    }
  },
  'POST /corvex/chat/history': ({ world, send, me }) =>
    paged(historyOf(world, me().id, send.to_id), send.page, 20),
  'POST /corvex/product/getBrowsingToShop': ({ world, send, me }) =>
    world.footprints
      .filter(({ user, type }) => user === me().id && type === 'goods')
      .filter(({ goods_id }) => goodsById(world, goods_id)?.shop_id === send.shop_id)
      .map(({ goods_id }) => ({ goods: chatGoods(world, goods_id) ?? null })),
  'POST /corvex/order/getOrderListToShop': ({ world, send, me }) => chatOrders(world, me().id, send.shop_id),
  'GET /corvex/chat/getAdminId': ({ world, me }) => (hasTurned(world, me().id) ? service : 0),
  'POST /corvex/chat/hello': ({ world, me }) => greet(world, me().id),
  'POST /corvex/chat/service': ({ world, send, me }) => Number(hearService(world, me().id, send.message)),
  'GET /corvex/chat/readService': ({ world, me }) => readMessages(world, me().id, service),
  'POST /corvex/chat/deleteMsg': ({ world, send, me }) => withdraw(world, me().id, send.msg_id),
}
