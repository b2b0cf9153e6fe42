import type { Seeds } from '..'
import type { Coupon, HeldCoupon } from './coupons'
import { seedCoupons, seedHeldCoupons } from './demo'

export interface CouponsRoom {
  coupons: Coupon[]
  heldCoupons: HeldCoupon[]
}

export const coupons: Seeds<CouponsRoom> = {
  coupons: seedCoupons,
  heldCoupons: seedHeldCoupons,
}
