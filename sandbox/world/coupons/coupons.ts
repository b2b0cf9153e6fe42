import type { World } from '..'
import type * as api from '../../../src/api/coupon'
import { refuse } from '../../outcome'
import { dateText, day, nextId, now } from '../clock'
import { shopById } from '../merchants/shops'
import type { Counters } from '../statistics'

/** What a shop has issued. Dates are Unix seconds. */
export interface Coupon extends Omit<api.Coupon, 'state' | 'surplus' | 'startdate' | 'enddate'> {
  start: number
  end: number
}

/** A coupon in somebody's pocket. */
export interface HeldCoupon {
  id: number
  coupon_id: number
  user: number
  /** For an order from before the records began. */
  used?: true
  createtime: number
}

export const kinds: Record<api.Coupon['type'], string> = {
  reduction: '满减券',
  discount: '折扣券',
  shipping: '包邮券',
  vip: '会员券',
}

const heldBy = (world: World, coupon: Coupon, user?: number) =>
  world.heldCoupons.filter(held => held.coupon_id === coupon.id && held.user === user)

const left = (world: World, { id, grant }: Coupon) =>
  grant === '-1' ? Infinity : Number(grant) - world.heldCoupons.filter(held => held.coupon_id === id).length

/** An order that closes unpaid sets its coupon free. */
const isUsed = (world: World, { id, used }: HeldCoupon) =>
  used ||
  world.orders.some(order => order.type === 'goods' && order.about.coupon === id && order.state !== 'closed')

/** Unused, used, or too late for that. */
function stateOf(world: World, held: HeldCoupon): 1 | 2 | 3 {
  const { pretype, end, validity } = couponById(world, held.coupon_id)!
  const last = pretype === 'fixed' ? end : validity ? held.createtime + validity * day : Infinity
  return isUsed(world, held) ? 2 : last > now(world) ? 1 : 3
}

const couponById = (world: World, id: number) => world.coupons.find(coupon => coupon.id === id)

/** A coupon by its number, or by the one under which somebody holds it. */
export const couponNamed = (world: World, id: number) =>
  couponById(world, world.heldCoupons.find(held => held.id === id)?.coupon_id ?? id)

/** Somebody's own, those claimed last first. */
export const ownCoupons = (world: World, user: number, state: number): api.OwnCoupon[] =>
  world.heldCoupons
    .filter(held => held.user === user && stateOf(world, held) === state)
    .sort((a, b) => b.createtime - a.createtime)
    .map(held => {
      const coupon = couponById(world, held.coupon_id)!
      return {
        ...couponRecord(world, coupon, user),
        id: held.id,
        state: stateOf(world, held),
        createtime: held.createtime,
        shop: { shopname: shopById(world, coupon.shop_id)!.shopname },
      }
    })

/** The coupon as the app gets it where it can be claimed. */
export function couponRecord(world: World, coupon: Coupon, user?: number): api.Coupon {
  const { start, end, ...told } = coupon
  const surplus = left(world, coupon)
  return {
    ...told,
    startdate: dateText(start),
    enddate: dateText(end),
    surplus: surplus === Infinity ? 0 : surplus,
    state: heldBy(world, coupon, user).length > 0,
  }
}

/** What a shop offers now; what the amount reaches already comes first. */
export const couponsOf = (world: World, shop_id: number, amount: number, user?: number) =>
  world.coupons
    .filter(coupon => coupon.shop_id === shop_id && coupon.end > now(world) && left(world, coupon) > 0)
    .sort((a, b) => Number(Number(b.limit) <= amount) - Number(Number(a.limit) <= amount))
    .map(coupon => couponRecord(world, coupon, user))

export function claimCoupon(world: World, id: number, user: number) {
  const coupon = couponNamed(world, id)
  if (!coupon || coupon.end <= now(world)) return refuse('优惠券已失效')
  if (left(world, coupon) < 1) return refuse('来晚了，优惠券已被领完')
  if (coupon.drawlimit && heldBy(world, coupon, user).length >= coupon.drawlimit)
    return refuse('您已领取过该优惠券')
  const held = { id: nextId(world), coupon_id: coupon.id, user, createtime: now(world) }
  world.heldCoupons.push(held)
  return held
}

export const countCoupons: Counters = (world, user) => ({
  dynamic: { coupon: ownCoupons(world, user, 1).length },
})
