import type { Coupon } from '@/api/coupon'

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
