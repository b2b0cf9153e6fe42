/*
 * Keeps the coupons that shops issue and the ones people hold, and seeds both. An issued coupon
 * has no counter of its own: how many are left, and whether somebody has claimed one, is worked
 * out from world.heldCoupons each time, so adding a held coupon is all that a claim has to do.
 * Listing and claiming share these sums, and therefore agree on what can still be had.
 */
import type { World } from '.'
import type * as api from '../../src/api/coupon'
import { refuse } from '../outcome'
import { day, nextId, now } from './clock'
import { demo } from './people'
import type { Counters } from './statistics'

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
  used: boolean
  createtime: number
}

const kinds: Record<api.Coupon['type'], string> = {
  reduction: '满减券',
  discount: '折扣券',
  shipping: '包邮券',
  vip: '会员券',
}

/**
 * The Swedish locale writes a date as year-month-day with dashes. Date wants milliseconds, hence
 * the factor.
 */
const dateText = (seconds: number) => new Date(seconds * 1000).toLocaleDateString('sv')

/**
 * Without a user nothing matches, since every held coupon has an owner; a visitor who isn't logged
 * in sees each coupon as unclaimed.
 */
const heldBy = (world: World, coupon: Coupon, user?: number) =>
  world.heldCoupons.filter(held => held.coupon_id === coupon.id && held.user === user)

/**
 * A grant of '-1' has no end, and Infinity passes the comparisons of the callers without a special
 * case. Used coupons still count against the grant: with a grant of 3 and two claimed, 1 is left.
 */
const left = (world: World, { id, grant }: Coupon) =>
  grant === '-1' ? Infinity : Number(grant) - world.heldCoupons.filter(held => held.coupon_id === id).length

/** The coupon as the app gets it where it can be claimed. */
export function couponRecord(world: World, coupon: Coupon, user?: number): api.Coupon {
  const { start, end, ...told } = coupon
  // Infinity has no form in JSON, so an unlimited coupon goes out with a surplus of 0. The grant
  // of '-1' goes out beside it and tells it from one that has run out.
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

/**
 * Every check comes before the push, so a refused claim leaves the world as it was.
 */
export function claimCoupon(world: World, id: number, user: number) {
  const coupon = world.coupons.find(coupon => coupon.id === id)
  if (!coupon || coupon.end <= now(world)) return refuse('优惠券已失效')
  if (left(world, coupon) < 1) return refuse('来晚了，优惠券已被领完')
  // A drawlimit of 0 sets no limit for a person. Coupons they have already used count as well.
  if (coupon.drawlimit && heldBy(world, coupon, user).length >= coupon.drawlimit)
    return refuse('您已领取过该优惠券')
  const held = { id: nextId(world), coupon_id: id, user, used: false, createtime: now(world) }
  world.heldCoupons.push(held)
  return held
}

export const countCoupons: Counters = (world, user) => ({
  dynamic: { coupon: world.heldCoupons.filter(held => held.user === user && !held.used).length },
})

/**
 * The meaning of worth hangs on its size: from 10 on it is money off, below that a rate in tenths,
 * unless usertype is 'reduction'. So 8 with that usertype becomes a price of 8.00, while 8.8
 * without it becomes a discount of '8.8'.
 */
type Issue = [type: api.Coupon['type'], limit: number, worth: number, facts?: Partial<Coupon>]

const issues: Record<number, Issue[]> = {
  1: [
    ['reduction', 99, 10],
    ['reduction', 199, 30, { grant: '500' }],
    ['vip', 59, 8, { usertype: 'reduction', name: '会员专享立减' }],
  ],
  2: [
    ['reduction', 199, 20],
    ['discount', 399, 9, { grant: '200' }],
    ['shipping', 59, 0, { pretype: 'appoint', validity: 7 }],
  ],
  4: [
    ['reduction', 150, 15],
    ['vip', 300, 8.8, { usertype: 'discount', name: '老茶客会员折扣', pretype: 'appoint', validity: 30 }],
  ],
  5: [['shipping', 39, 0, { name: '产地直发包邮' }]],
  6: [['reduction', 79, 12, { pretype: 'appoint', validity: 0 }]],
  7: [
    ['discount', 299, 8.5],
    ['reduction', 159, 15, { grant: '3', drawlimit: 1 }],
  ],
  8: [['reduction', 269, 30]],
  9: [
    ['reduction', 129, 20],
    ['discount', 199, 9],
  ],
  10: [['reduction', 299, 40, { pretype: 'appoint', validity: 15 }]],
  11: [['reduction', 99, 15]],
}

/**
 * The number comes from the shop and the row, so 102 is the second row of shop 1. Moving rows
 * renumbers them and changes what the held coupons below refer to. The facts are spread last to
 * override the defaults.
 */
export const seedCoupons = (world: World): Coupon[] =>
  Object.entries(issues).flatMap(([shop, rows]) =>
    rows.map(([type, limit, worth, facts], index) => ({
      id: Number(shop) * 100 + index + 1,
      shop_id: Number(shop),
      type,
      usertype: '' as const,
      type_text: kinds[type],
      name: { reduction: '全店满减', discount: '全店折扣', shipping: '全店包邮', vip: '会员券' }[type],
      price: worth >= 10 || facts?.usertype === 'reduction' ? worth.toFixed(2) : '0.00',
      discount: worth < 10 && facts?.usertype !== 'reduction' ? String(worth) : '0',
      limit: limit.toFixed(2),
      pretype: 'fixed' as const,
      start: now(world) - 10 * day,
      end: now(world) + 60 * day,
      validity: 0,
      grant: '-1',
      drawlimit: 1,
      ...facts,
    })),
  )

export const seedHeldCoupons = (world: World): HeldCoupon[] =>
  [401, 102].map((coupon_id, index) => ({
    id: nextId(world),
    coupon_id,
    user: demo.member,
    used: false,
    createtime: now(world) - (index + 1) * 2 * day,
  }))
