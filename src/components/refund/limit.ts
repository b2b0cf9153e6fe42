import type { OrderGoods } from '@/api/order'
import { money } from '@/corvex'
import { bcadd, bcmul, bcsub } from '@/corvex/sums'

/** A line of an order, and what its order says of freight and discount. */
export interface Refundable {
  goods: OrderGoods
  /** 2 gives the freight back for any line. */
  freight_type: number
  /** How many lines the order has. */
  goods_number: number
  /** Of the whole order. */
  discount_price?: string
}

/** The most that can come back, which is what was paid for the line, and how that is said. */
export function limitOf({ goods, freight_type, goods_number, discount_price = '0' }: Refundable) {
  const { freight_price, price, number, redpacket_price } = goods
  const withFreight = goods_number === 1 || freight_type === 2
  const cost = bcmul(price, number)
  // The line of a case may not say what was paid for it.
  const { actual_payment = bcsub(cost, redpacket_price) } = goods
  const total = money(withFreight ? bcadd(actual_payment, freight_price) : actual_payment)
  const whole = (amount: string) => Math.floor(Number(amount)) > 0
  const parts = [
    `${withFreight ? '最多' : '注意：最多'}￥${total}`,
    whole(withFreight ? discount_price : goods.discount_price) &&
      `其中总额￥${money(cost)}，优惠￥${goods.discount_price}`,
    whole(freight_price) && `${withFreight ? '包含' : '策略不包含'}运费￥${freight_price}`,
  ]
  return { total, info: parts.filter(Boolean).join('，'), hint: `退款金额不能超过 ￥${total} 元` }
}

/** How much a case that is changed may ask back. */
export function limitOfCase(refund: Refundable) {
  const { total } = limitOf(refund)
  const freight = Number(refund.goods.freight_price)
  const withFreight = refund.goods_number === 1 || refund.freight_type === 2
  const info = withFreight
    ? `最多退款${Number(total)}元，包含运费${freight}元`
    : `最多退${Number(total)}元，运费策略不含运费${freight}元`
  return { total, info, hint: info, over: `退款不能超过￥${Number(total)}元` }
}
