import type { FindApi } from '../../src/api/find'
import { refuse } from '../outcome'
import { type Answers, pagedAs } from '../question'
import { followedShops, switchFollow } from '../world/merchants/follows'
import { shopRecord } from '../world/merchants/shops'

export const findAnswers: Answers<FindApi> = {
  'GET /corvex/find/find/getInit': ({ origin }) => ({
    list: [
      { name: '发现', type: 'find', link: `${origin}/outside/game?token=` },
      { name: '直播', type: 'live' },
      { name: '视频', type: 'video' },
    ],
    live: true,
    video: true,
    shop: true,
  }),

  'POST /corvex/find/user/setFindUser': ({ world, send, me }) => {
    if (!world.shops.some(({ user_no }) => user_no === String(send.id))) refuse('用户不存在')
    return { data: switchFollow(world, me().id, String(send.id)) ? 1 : 0 }
  },

  'POST /corvex/find/user/getShopList': ({ world, send, me }) =>
    pagedAs(followedShops(world, me().id), send.page, shop => ({
      ...{ id: shop.id, user_no: shop.user_no, isFollow: 1 },
      shop,
    })),

  'GET /corvex.find.user/getShopList': ({ world, me }) => ({
    data: followedShops(world, me().id).map(shop => ({
      user_no: shop.user_no,
      shop: shopRecord(world, shop),
    })),
  }),
}
