import type { World } from '..'
import type * as api from '../../../src/api/coupon'
import { day, nextId, now } from '../clock'
import { demo } from '../people/demo'
import { type Coupon, type HeldCoupon, kinds } from './coupons'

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
