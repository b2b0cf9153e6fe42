import Big from 'big.js'
import type { World } from '..'
import type * as api from '../../../src/api/coupon'
import { freeShop } from '../../../src/api/shop'
import { now } from '../clock'
import { couponNamed, ownCoupons } from './coupons'

// A shop's coupon comes off an order there by itself, before anything pays for it.

/** What is bought is never quite free. */
const least = '0.01'

export interface Saving {
  /** What comes off the goods, and off the freight where they cost less. */
  discount: Big
  /** What the freight costs with it. */
  freight: Big
  coupon?: api.OwnCoupon & { saved: string }
}

function savingOf(terms: api.Coupon, goods: Big, freight: Big): Saving {
  const { type, usertype, price, discount, limit } = terms
  const kind = type === 'vip' ? usertype : type
  if (goods.lt(limit)) return { discount: Big(0), freight }
  if (kind === 'shipping') return { discount: Big(0), freight: Big(0) }
  const cost = goods.plus(freight)
  const rate = Big(discount).div(Number(discount) > 10 ? 100 : 10)
  const left = kind === 'discount' ? goods.times(rate).round(2).plus(freight) : cost.minus(price)
  return { discount: cost.minus(left.lt(least) ? least : left), freight }
}

/** With the coupon that saves a person most on what a shop sends, or with none when none saves anything. */
export function bestSaving(world: World, user: number, shop_id: number, goods: Big, freight: Big): Saving {
  const none = { discount: Big(0), freight }
  if (shop_id === freeShop) return none
  const [best] = ownCoupons(world, user, 1)
    .filter(coupon => coupon.shop_id === shop_id && couponNamed(world, coupon.id)!.start <= now(world))
    .map(coupon => {
      const saving = savingOf(coupon, goods, freight)
      const saved = saving.discount.plus(freight).minus(saving.freight).toFixed(2)
      return { ...saving, coupon: { ...coupon, saved } }
    })
    .filter(({ coupon }) => Number(coupon.saved) > 0)
    .sort(({ coupon: a }, { coupon: b }) => Number(b.saved) - Number(a.saved) || a.createtime - b.createtime)
  return best ?? none
}
