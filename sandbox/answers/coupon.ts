/*
 * Answers requests about store coupons and about the accounts for vouchers and coupon credit.
 * Querying coupons and opening one coupon's page work with an optional visitor, while claiming,
 * listing one's own and the logs ask for me. The logs are ledger movements, and logs joins each
 * one to its order to show the shop behind it.
 */
import type { CouponApi, CouponLog } from '../../src/api/coupon'
import { refuse } from '../outcome'
import { type Answers, number, paged, pagedAs } from '../question'
import type { World } from '../world'
import { timeText } from '../world/clock'
import { claimCoupon, couponNamed, couponRecord, couponsOf, ownCoupons } from '../world/coupons/coupons'
import { goodsCard } from '../world/goods/showcase'
import { merchantById, signOf } from '../world/merchants/merchants'
import { type Account, balance, type Entry, movements } from '../world/money/ledger'

function logs(world: World, user: number, account: Account, page: number) {
  const show = ({ id, ref, title, amount, createtime }: Entry): CouponLog => {
    // An entry's ref is compared with order numbers. When it matches none, order and merchant stay
    // undefined, and the row goes out with an empty avatar and shop name instead of failing.
    const order = world.orders.find(({ order_no }) => order_no === ref)
    const merchant = order && merchantById(world, order.shop_id)
    const { avatar = '', shopname = '' } = merchant ? signOf(world, merchant) : {}
    return { id, ordersn: ref, avatar, shopname, createtime, memo: title, money: amount }
  }
  return pagedAs(movements(world, user, account), page, show)
}

export const couponAnswers: Answers<CouponApi> = {
  'POST /corvex/coupon/query': ({ world, send, visitor }) =>
    couponsOf(world, send.shop_id, Number(send.price), visitor?.id),

  'POST /corvex/coupon/receive': ({ world, send, me }) => ({
    id: claimCoupon(world, send.id, me().id).id,
    msg: '领取成功',
  }),

  'GET /corvex/coupon/getMyList': ({ world, send, me }) =>
    paged(ownCoupons(world, me().id, number(send.state)), send.page),

  'GET /corvex/coupon/apply': ({ world, send, visitor }) => {
    // The coupon has to exist before its shop's goods can be chosen, so an unknown id ends the
    // request here.
    const coupon = couponNamed(world, number(send.id)) ?? refuse('优惠券不存在')
    // The page shows the listed goods of the coupon's own shop; goods taken off the list are left
    // out.
    const goods = world.goods.filter(({ shop_id, listed }) => listed && shop_id === coupon.shop_id)
    return {
      coupon: couponRecord(world, coupon, visitor?.id),
      goods: pagedAs(goods, send.page, goods => goodsCard(world, goods)),
    }
  },

  'POST /corvex.user/getMyVouchers': ({ world, send, me }) => ({
    total: balance(world, me().id, 'green_point'),
    list: paged(movements(world, me().id, 'green_point'), send.page).data.map(
      ({ title, amount, createtime }) => ({ memo: title, money: amount, createtime: timeText(createtime) }),
    ),
  }),

  'POST /user/commonCouponLogs': ({ world, send, me }) => logs(world, me().id, 'common_coupon', send.page),
  'POST /user/freeCouponLogs': ({ world, send, me }) => logs(world, me().id, 'free_coupon', send.page),
}
