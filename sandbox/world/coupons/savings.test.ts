/*
 * Checks which coupon an order takes by itself and how much it saves. The seeded claims are
 * cleared before each test, so that only coupons made by hold compete, and saved boils the outcome
 * down to discount, remaining freight and coupon number.
 */
import Big from 'big.js'
import { beforeEach, expect, test, vi } from 'vitest'
import { seedWorld, type World } from '..'
import { freeShop } from '../../../src/api/shop'
import { day, nextId, now } from '../clock'
import { demo } from '../people/demo'
import { type Coupon, couponRecord } from './coupons'
import { bestSaving } from './savings'

const me = demo.member
const shop = 2

let world: World
beforeEach(() => {
  world = seedWorld()
  world.heldCoupons = []
})

/** Somebody has held a coupon for a day that takes 15 off. */
function hold(facts: Partial<Coupon> = {}, user = me) {
  // Coupon and claim share one number, so the id returned here is also the one bestSaving reports.
  const id = nextId(world)
  // The copied coupon brings its running dates along, so a case fails only for the fact it
  // changes.
  world.coupons.push({ ...world.coupons[0]!, id, shop_id: shop, limit: '0', price: '15', ...facts })
  world.heldCoupons.push({ id, coupon_id: id, user, createtime: now(world) - day })
  return id
}

const saved = (goods: string, freight = '6', from = shop) => {
  const { discount, coupon, ...left } = bestSaving(world, me, from, Big(goods), Big(freight))
  return [discount.toFixed(2), left.freight.toFixed(2), coupon?.id]
}

// Goods of 9 with freight of 6 cost 15, and since 0.01 must remain, only 14.99 comes off. A rate
// up to 10 is in tenths and a higher one in hundredths: 33.33 × 0.85 rounds to 28.33, which takes
// 5.00 off either way.
test.each<[string, Partial<Coupon>, string, string, string]>([
  ['from its limit on', { limit: '99' }, '99', '15.00', '6.00'],
  ['not below, whatever the freight', { limit: '99' }, '98.99', '0.00', '6.00'],
  ['also off the freight', {}, '10', '15.00', '6.00'],
  ['but not all of it', {}, '9', '14.99', '6.00'],
  ['a rate in tenths', { type: 'discount', discount: '8.5' }, '33.33', '5.00', '6.00'],
  ['a rate in hundredths', { type: 'discount', discount: '85' }, '33.33', '5.00', '6.00'],
  ['no rate at all', { type: 'discount', discount: '10' }, '33.33', '0.00', '6.00'],
  ['the freight', { type: 'shipping' }, '33.33', '0.00', '0.00'],
  ['for members, money', { type: 'vip', usertype: 'reduction' }, '50', '15.00', '6.00'],
  ['for members, a rate', { type: 'vip', usertype: 'discount', discount: '9' }, '50', '5.00', '6.00'],
])('a coupon takes off %s', (_, facts, goods, discount, freight) => {
  const id = hold(facts)
  // A coupon that saves nothing must not be named, or it would be spent in vain.
  const isUsed = Number(discount) || !Number(freight)
  expect(saved(goods)).toEqual([discount, freight, isUsed ? id : undefined])
})

test('the coupon that saves most is used, and none that saves nothing', () => {
  // Free shipping is worth the freight: nothing at 0, but 6 by default, which beats 5 off and
  // loses to 7.
  const shipping = hold({ type: 'shipping' })
  expect(saved('50', '0')).toEqual(['0.00', '0.00', undefined])
  hold({ price: '5' })
  expect(saved('50')[2]).toBe(shipping)
  const best = hold({ price: '7' })
  expect(saved('50')[2]).toBe(best)
})

// In the last case the claim is exactly one day old, and a validity of one day has then just
// ended.
test.each<[string, Partial<Coupon>, number?]>([
  ['is somebody else’s', {}, demo.friend],
  ['is for another shop', { shop_id: 4 }],
  ['has ended', { end: 1 }],
  ['hasn’t begun', { start: 9e9 }],
  ['was claimed too long ago', { pretype: 'appoint', validity: 1 }],
])('no coupon counts that %s', (_, facts, user) => {
  hold(facts, user)
  expect(saved('50')).toEqual(['0.00', '6.00', undefined])
})

test('the free mall takes none', () => {
  hold({ shop_id: freeShop })
  expect(saved('50', '0', freeShop)[2]).toBeUndefined()
})

test('coupons name the days as China has them, wherever the server runs', () => {
  vi.stubEnv('TZ', 'UTC')
  // Both moments still fall on the day before in UTC, so a date taken in the server's zone would
  // be one too early.
  const [start, end] = ['2026-03-05T00:00+08:00', '2026-04-05T07:59+08:00'].map(
    text => Date.parse(text) / 1000,
  )
  expect(couponRecord(world, { ...world.coupons[0]!, start: start!, end: end! })).toMatchObject({
    startdate: '2026-03-05',
    enddate: '2026-04-05',
  })
  vi.unstubAllEnvs()
})
