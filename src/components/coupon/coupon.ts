import type { Coupon, OwnCoupon } from '@/api/coupon'
import { timeFormat } from '@/corvex'
import { today } from '@/platform/today'

/** What a coupon is worth, and what for. */
export function worth({ type, usertype, price, discount, limit }: Coupon) {
  const kind = type === 'vip' ? usertype : type
  const from = `满${Number(limit)}`
  if (kind === 'shipping') return { figure: '包邮', terms: `${from}元包邮` }
  if (kind === 'discount') return { figure: `${Number(discount)}折`, terms: `${from}打${Number(discount)}折` }
  return { figure: `￥${Number(price)}`, terms: `${from}减${Number(price)}` }
}

/** When a coupon that can be claimed will be valid. */
export function validity({ pretype, startdate, enddate, validity }: Coupon) {
  if (pretype === 'fixed') return [`生效 ${startdate}`, `结束 ${enddate}`]
  return [validity ? `领取后 ${validity} 天有效` : '未使用前 永久 有效']
}

/** Until when one's own coupon can be used. */
export function lastDay({ pretype, enddate, validity, createtime }: OwnCoupon) {
  if (pretype === 'fixed') return `${enddate} 前有效`
  return validity ? `${timeFormat(createtime + 86_400 * validity)} 前有效` : '未使用前 长期 有效'
}

/** Why a coupon can't be claimed any more, as its stamp says it. */
export function stampOf({ state, grant, surplus, pretype, enddate }: Coupon) {
  if (state) return '已领取'
  if (grant !== '-1' && surplus < 1) return '已领完'
  if (pretype === 'fixed' && enddate.slice(0, 10) < today.value) return '已失效'
}
