/*
 * Builds the coupons a new world begins with, and the ones the demo member has already claimed.
 * The issues are turned into full records with defaults, and the claims point at those records by
 * number. All times are counted back or forward from the world's present, so the same coupons are
 * open or over whenever it is seeded.
 */
import type { World } from '..'
import { day, nextId, now } from '../clock'
import { demo } from '../people/demo'
import { type Coupon, type HeldCoupon, kinds } from './coupons'

/** A coupon that takes `worth` off a bill `from` an amount on: yuan, or the tenths that are left to pay. */
type Issue = Pick<Coupon, 'type'> & Partial<Coupon> & { from: number; worth: number }

/**
 * Keyed by shop. A row's place decides its number, so new rows belong at the end of a shop's list,
 * or the claims below would point at other coupons.
 */
const issues: Record<number, Issue[]> = {
  1: [
    { type: 'reduction', from: 99, worth: 10 },
    { type: 'reduction', from: 199, worth: 30, grant: '500' },
    { type: 'vip', from: 59, worth: 8, usertype: 'reduction', name: '会员专享立减' },
  ],
  2: [
    { type: 'reduction', from: 199, worth: 20 },
    { type: 'discount', from: 399, worth: 9, grant: '200' },
    { type: 'shipping', from: 59, worth: 0, pretype: 'appoint', validity: 7 },
  ],
  4: [
    { type: 'reduction', from: 150, worth: 15 },
    {
      type: 'vip',
      from: 300,
      worth: 8.8,
      usertype: 'discount',
      name: '老茶客会员折扣',
      pretype: 'appoint',
      validity: 30,
    },
  ],
  5: [{ type: 'shipping', from: 39, worth: 0, name: '产地直发包邮' }],
  6: [{ type: 'reduction', from: 79, worth: 12, pretype: 'appoint', validity: 0 }],
  7: [
    { type: 'discount', from: 299, worth: 8.5 },
    { type: 'reduction', from: 159, worth: 15, grant: '3', drawlimit: 1 },
  ],
  8: [{ type: 'reduction', from: 269, worth: 30 }],
  9: [
    { type: 'reduction', from: 129, worth: 20 },
    { type: 'discount', from: 199, worth: 9 },
  ],
  10: [{ type: 'reduction', from: 299, worth: 40, pretype: 'appoint', validity: 15 }],
  11: [{ type: 'reduction', from: 99, worth: 15 }],
}

/**
 * Only from and worth are translated; the other facts go in last and replace defaults. A worth of
 * 8.5 becomes a discount of '8.5' with a price of 0.00, and one of 15 the reverse.
 */
export const seedCoupons = (world: World): Coupon[] =>
  Object.entries(issues).flatMap(([shop, rows]) =>
    rows.map(({ from, worth, ...facts }, index) => ({
      id: Number(shop) * 100 + index + 1,
      shop_id: Number(shop),
      usertype: '' as const,
      type_text: kinds[facts.type],
      name: { reduction: '全店满减', discount: '全店折扣', shipping: '全店包邮', vip: '会员券' }[facts.type],
      price: worth >= 10 || facts.usertype === 'reduction' ? worth.toFixed(2) : '0.00',
      discount: worth < 10 && facts.usertype !== 'reduction' ? String(worth) : '0',
      limit: from.toFixed(2),
      pretype: 'fixed' as const,
      start: now(world) - 10 * day,
      end: now(world) + 60 * day,
      validity: 0,
      grant: '-1',
      drawlimit: 1,
      ...facts,
    })),
  )

/**
 * Between them these reach every state: 501 and 901 are used, and 1001 is too late, being valid
 * for 15 days and claimed 40 days ago. The others can still be used; 601 has a validity of 0,
 * which never runs out.
 */
const claims: { coupon_id: number; daysAgo: number; used?: true }[] = [
  { coupon_id: 401, daysAgo: 2 },
  { coupon_id: 102, daysAgo: 4 },
  { coupon_id: 402, daysAgo: 5 },
  { coupon_id: 601, daysAgo: 9 },
  { coupon_id: 501, daysAgo: 20, used: true },
  { coupon_id: 901, daysAgo: 34, used: true },
  { coupon_id: 1001, daysAgo: 40 },
]

export const seedHeldCoupons = (world: World): HeldCoupon[] =>
  claims.map(({ daysAgo, ...facts }) => ({
    ...facts,
    id: nextId(world),
    user: demo.member,
    createtime: now(world) - daysAgo * day,
  }))
