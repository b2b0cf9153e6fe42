/*
 * Names the coupon records of a world and pairs each with the function that seeds it.
 */
import type { Seeds } from '..'
import type { Coupon, HeldCoupon } from './coupons'
import { seedCoupons, seedHeldCoupons } from './demo'

export interface CouponsRecords {
  coupons: Coupon[]
  heldCoupons: HeldCoupon[]
}

export const coupons: Seeds<CouponsRecords> = {
  coupons: seedCoupons,
  heldCoupons: seedHeldCoupons,
}
