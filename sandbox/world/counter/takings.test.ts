/*
 * Checks what a counter sale does to a store's books, to its owner's partners and to the periods
 * and settings of the console. Each test starts from a newly seeded world, sells and takes payment
 * through one helper, and then reads the sums, ledger rows or relations that follow. Where effects
 * come from routines, time has to pass and catchUp has to run before they are read.
 */
import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import type { StoreSetting } from '../../../src/api/console'
import { day, isToday, now, passTime } from '../clock'
import { changeSetting, settingOf } from '../merchants/settings'
import { storeDetail } from '../merchants/stores'
import { balance, book } from '../money/ledger'
import { demo } from '../people/demo'
import { join } from '../people/people'
import { inviterOf } from '../people/relations'
import { isWithin } from '../period'
import { partnerIncomes } from '../partners/incomes'
import { catchUp } from '../routines'
import { sell, storeOf, take, takings, type Wish } from './sales'
import { ledgerRow, summed } from './takings'

let world: World
beforeEach(() => {
  world = seedWorld()
})

/**
 * Makes a sale at store 4 unless told otherwise, and pays it at once. A sale that is no longer
 * open when sell returns it is not taken again.
 */
const buy = (user: number, money: string, wish: Partial<Wish> = {}, store = 4) => {
  const sale = sell(world, user, storeOf(world, store), { attempt: money, money, way: 'wechat', ...wish })
  if (sale.state === 'open') take(world, sale)
  return sale
}

test('a store takes cash less its rate, and vouchers whole; alliance coupons bring it nothing', () => {
  for (const account of ['green_point', 'common_coupon'] as const)
    book(world, { user: demo.member, account, amount: '500', kind: 'gift', title: '' })
  // The second sale is covered by vouchers alone, and in the third alliance coupons carry 2 of the
  // 40, which leaves 38 in cash.
  const sales = [
    buy(demo.member, '100'),
    buy(demo.member, '80', { vouchers: 'all' }),
    buy(demo.member, '40', { model: 2, alliance: true }),
  ]
  expect(summed(sales)).toEqual({
    ...{ total: '218.00', cash: '138.00', vouchers: '80.00', count: 3, customers: 1 },
  })
  // Only cash is cut by the rate: 100 at 20 percent leaves 80.00, and 38 at 15 percent leaves
  // 32.30. The 80 in vouchers is settled whole.
  expect(sales.map(ledgerRow).map(({ price, settlement_price }) => [price, settlement_price])).toEqual([
    ['100.00', '80.00'],
    ['80.00', '80.00'],
    ['38.00', '32.30'],
  ])
})

test('what came in counts for the day it was paid, and what waits to be withdrawn are the vouchers', () => {
  // Sold on one day and paid on the next, so it is found among today's sales only if they are
  // picked by paytime.
  const late = sell(world, demo.member, storeOf(world, 4), { attempt: 'late', money: '10', way: 'wechat' })
  passTime(world, day)
  take(world, late)
  passTime(world, 1)
  catchUp(world)
  const sales = takings(world, 4)
  expect(sales.filter(isToday(world)).map(({ id }) => id)).toEqual([late.id])
  expect(balance(world, demo.merchant, 'takings')).toBe(summed(sales).vouchers)
})

test('who pays and has come alone is the partner of the owner, who earns from what they spend elsewhere', () => {
  const friend = join(world, '13900005678')
  const first = buy(friend.id, '10')
  buy(demo.friend, '10')
  passTime(world, 60)
  // The same customer buys at the owner's store and at another one. Only the purchase elsewhere
  // may show up in the owner's partner incomes, which are matched to sales by trade_no.
  const [again, elsewhere] = [buy(friend.id, '20'), buy(friend.id, '30', {}, 11)]
  catchUp(world)
  const earned = partnerIncomes(world, demo.merchant).map(({ ref }) => ref)
  const earns = [first, again, elsewhere].map(({ trade_no }) => earned.includes(trade_no))
  expect(earns).toEqual([false, false, true])
  expect(inviterOf(world, friend.id)?.id).toBe(demo.merchant)
  expect(world.relations.find(({ to }) => to === friend.id)).toMatchObject({ to: friend.id, scanned: true })
  // Somebody who was already invited keeps their inviter, although they have paid at this store
  // too.
  expect(inviterOf(world, demo.friend)?.id).toBe(demo.member)
})

test.each([
  ['yesterday', { span: 6 }, [1]],
  ['a week', { span: 5 }, [0, 1, 6]],
  ['a month', { span: 1 }, [0, 1, 6, 30]],
  ['all', { span: '', start_time: '', end_time: '' }, [0, 1, 6, 30, 45]],
  ['a range and a span both narrow', { span: 5, start_time: '2001-1-5', end_time: '2099-12-1' }, [0, 1, 6]],
] as const)('%s', (_, chosen, left) => {
  // One row for each age in days, so the days left over show where a period ends: a week still
  // holds the row of 6 days ago, and a month that of 30. In the last case the range covers all
  // rows, and the span alone narrows them.
  const rows = [0, 1, 6, 30, 45].map(days => ({ days, createtime: now(world) - days * day }))
  expect(rows.filter(isWithin(world, chosen)).map(({ days }) => days)).toEqual(left)
})

test('a save changes only what it sends, and nothing where a part of it is wrong', () => {
  const store = storeOf(world, 4)
  const before = settingOf(world, store)
  const region = { prov_id: before.prov_id, city_id: before.city_id, area_id: 0 }
  changeSetting(store, { bio: '新到明前茶', service_phone: '13800000003', rate: 5, ...region })
  expect(settingOf(world, store)).toEqual({
    ...before,
    ...{ bio: '新到明前茶', service_phone: '13800000003', discount: 5, area_id: 0, area_name: '' },
  })
  expect(storeDetail(world, store)).toMatchObject({ bio: '新到明前茶', discount: 5 })
  // Each of these sends a changed bio along with another value. As all are tried on the same
  // store, a bio written before any of the refusals would show in the check after the loop.
  const wrong: Partial<StoreSetting>[] = [
    { bio: '', rate: 8 },
    { bio: '', store_environment: [] },
    { bio: '', group_qrcode: 'https://elsewhere.example/code.png' },
    { bio: '', lat: '91' },
    { bio: '', city_id: 999_999 },
  ]
  for (const changes of wrong) expect(() => changeSetting(store, changes)).toThrow()
  expect(store.bio).toBe('新到明前茶')
})
