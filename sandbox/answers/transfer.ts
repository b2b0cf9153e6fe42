/*
 * Lets somebody with a shop pass coupons to another person, look that person up first and see what
 * was given before. Amounts are handled with Big and shown as text with two decimals.
 */
import Big from 'big.js'
import type { TransferApi } from '../../src/api/transfer'
import { granted, refuse } from '../outcome'
import { type Answers, pagedAs } from '../question'
import { storeById } from '../world/merchants/stores'
import { giftOf, giftsOf, giveCoupons, receiver } from '../world/money/coupons'
import { personById, personByInviteCode } from '../world/people/people'

export const transferAnswers: Answers<TransferApi> = {
  'GET /Manage/setting': ({ world, myShop }) => ({
    use_coupon_rate: storeById(world, myShop().id)?.common_coupon_rate ?? 0,
  }),

  'GET /digital_store/couponLog': ({ world, me, myShop }) => {
    // Called for its demand that the asker has a shop; the result isn't used.
    myShop()
    // The sign is dropped for show: an amount of -12.5 is sent as "12.50".
    const show = ({ id, to, amount, createtime }: ReturnType<typeof giftsOf>[number]) => ({
      id,
      user: { nickname: personById(world, to)!.nickname },
      money: Big(amount).abs().toFixed(2),
      createtime,
    })
    return pagedAs(giftsOf(world, me().id), 1, show, 50)
  },

  'POST /index/getAgentInfo': ({ world, send }) => {
    const { id, nickname, avatar } =
      personByInviteCode(world, send.invite_code) ?? refuse('没有找到这位用户，请核对ID')
    return { id, nickname, avatar }
  },

  'POST /digital_store/sendCoupon': ({ world, send, me, myShop, once }) => {
    myShop()
    // Receiver and amount are settled before once() and the giving, so a refusal from either
    // leaves all coupons where they were.
    const to = receiver(world, me(), send.userId)
    const amount = giftOf(world, me(), send.money)
    once()
    giveCoupons(world, me(), to, amount)
    return granted(null, '转赠成功')
  },
}
