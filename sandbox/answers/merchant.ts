import Big from 'big.js'
import type { MerchantApi } from '../../src/api/merchant'
import { granted, refuse } from '../outcome'
import { type Answers, paged, pagedAs } from '../question'
import { storeOf } from '../world/counter/sales'
import { taken } from '../world/counter/takings'
import { shopOf } from '../world/find/profiles'
import { merchantOf, signOf } from '../world/merchants/merchants'
import { storeById } from '../world/merchants/stores'
import { giftOf, giftsOf, giveCoupons, receiver } from '../world/money/coupons'
import { addressesOf } from '../world/people/addresses'
import { formerName, inviteCode, personById, personByInviteCode } from '../world/people/people'

export const merchantAnswers: Answers<MerchantApi> = {
  'POST /corvex.user/isShop': ({ world, me }) => {
    const merchant = merchantOf(world, me().id)
    return {
      is_shop: Boolean(merchant),
      shop_type: merchant ? (storeById(world, merchant.id) ? 1 : 2) : 0,
      sells_online: Boolean(shopOf(world, me().id)),
    }
  },

  'POST /Manage/verifyLogs': ({ world, send, myShop }) => {
    const shop = myShop()
    const fetched = world.orders
      .filter(({ shop_id, verifycode, since }) => shop_id === shop.id && verifycode && since.received)
      .map(({ order_no, title, since, user, pay }) => ({
        order_sn: order_no,
        title,
        createtime: since.received!,
        user,
        money: pay.price,
        shop: { shopname: signOf(world, shop).shopname },
      }))
    const paid = world.sales
      .filter(({ shop_id, red_money, state }) => shop_id === shop.id && state === 'paid' && Number(red_money))
      .map(sale => ({
        order_sn: sale.trade_no,
        title: '到店消费',
        createtime: sale.paytime,
        user: sale.user,
        money: taken(sale).toFixed(2),
        shop: { shopname: storeOf(world, shop.id).shopname },
      }))
    const verified = [...fetched, ...paid].sort((a, b) => b.createtime - a.createtime)
    return paged(verified, send.page).data.map(({ title, user, ...row }) => ({
      ...row,
      goods: { title },
      user: { invite_code: inviteCode(user) },
      city: addressesOf(world, user)[0]?.city ?? '',
    }))
  },

  'GET /digital_store/couponLog': ({ world, send, me, myShop }) => {
    myShop()
    const show = ({ id, to, amount, createtime }: ReturnType<typeof giftsOf>[number]) => ({
      id,
      user: { nickname: personById(world, to ?? 0)?.nickname ?? formerName },
      money: Big(amount).abs().toFixed(2),
      createtime,
    })
    return pagedAs(giftsOf(world, me().id), send.page, show)
  },

  'POST /index/getAgentInfo': ({ world, send, me }) => {
    me()
    const { id, nickname, avatar } =
      personByInviteCode(world, send.invite_code) ?? refuse('没有找到这位用户，请核对ID')
    return { id, nickname, avatar }
  },

  'POST /digital_store/sendCoupon': ({ world, send, me, myShop, once }) => {
    myShop()
    const to = receiver(world, me(), send.userId)
    const amount = giftOf(world, me(), send.money)
    once()
    giveCoupons(world, me(), to, amount)
    return granted(null, '转赠成功')
  },
}
