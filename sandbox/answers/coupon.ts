import type { CouponApi } from '../../src/api/coupon'
import type { Answers } from '../question'
import { claimCoupon, couponsOf } from '../world/coupons/coupons'

export const couponAnswers: Answers<CouponApi> = {
  'POST /corvex/coupon/query': ({ world, send, visitor }) =>
    couponsOf(world, send.shop_id, Number(send.price), visitor?.id),

  'POST /corvex/coupon/receive': ({ world, send, me }) => ({
    id: claimCoupon(world, send.id, me().id).id,
    msg: '领取成功',
  }),
}
