/*
 * Follows group purchases from the preview through payment to teams that fill up, run out or are
 * left, and checks prices, limits and refunds on the way. Each test gets a newly seeded world
 * without orders and teams. show previews a purchase and returns its totals with a place function
 * that submits that very preview, so a test can let something happen in between; buy places one
 * item and pays for it at once. Teams run out when a test moves the clock or calls expireTeam.
 */
import Big from 'big.js'
import { beforeEach, expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import type { GroupDeductions, GroupItem } from '../../../src/api/groups'
import type { Outcome } from '../../outcome'
import { now, passTime } from '../clock'
import { goodsById, skuById } from '../goods/goods'
import { balance, book } from '../money/ledger'
import { earned, move, type Order, ship, standing } from '../orders/orders'
import { askPayment, receive, settleCovered } from '../orders/payments'
import { activities } from '../people/activity'
import { demo } from '../people/demo'
import { agree, apply } from '../refunds/refunds'
import { catchUp } from '../routines'
import { previewGroup, submitGroup } from './checkout'
import { groupGoods } from './records'
import { checkLimit, expireTeam, fillTeam, membersOf, teamOf } from './teams'

const { member, friend, merchant } = demo

let world: World
// The seeded orders and teams are emptied so that they don't count towards limits or get in the
// way; goods, people and balances stay.
beforeEach(() => {
  world = seedWorld()
  world.orders = []
  world.teams = []
})

/** Two make a team for this tea; the honey has a ladder. */
const tea: GroupItem = {
  goods_id: 401,
  sku_id: 40102,
  number: 1,
  groups_id: 0,
  ladder_id: null,
  type: 'group',
}
const onLadder = (facts: Partial<GroupItem> = {}): GroupItem => ({
  ...tea,
  goods_id: 503,
  sku_id: 50301,
  ladder_id: 5031,
  ...facts,
})
const money = { is_use_red: 0, is_use_vouchers: 0 } as const

function show(user: number, items: GroupItem[], how: GroupDeductions = money) {
  const shown = previewGroup(world, user, { ...how, data: items })
  // Builds the submission from what the preview returned, not from the items passed in, so the
  // tests also check that a preview holds all that placing needs.
  const shops = shown.orderData.lists.map(({ shop_id, products }) => ({
    shop_id,
    coupon_id: 0 as const,
    products: products.map(({ id, number, sku, freight_id, ladder, groupType, groups_id }) => ({
      goods_id: id,
      number,
      sku_id: sku.id,
      freight_id,
      ladder_id: ladder?.id ?? 0,
      groupType: groupType!,
      groups_id: groups_id!,
    })),
  }))
  const { is_use_red, is_use_vouchers } = how
  // Can be called later than the preview, or not at all when only the totals matter.
  const place = () =>
    submitGroup(world, user, shown.token, shops, {
      is_use_red,
      is_use_vouchers,
      address_id: shown.addressData.id,
    })
  return { ...shown.orderData.statis, place }
}

const pay = (orders: Order[]) => receive(world, askPayment(world, orders, 'wechat').pay_no)
function buy(user: number, item: GroupItem) {
  const [order] = show(user, [item]).place()
  pay([order!])
  return order!
}
const askBack = (order: Order, money: string) =>
  apply(world, order.user, {
    order_id: order.id,
    order_type: 'groups',
    goods: order.rows[0]!.id,
    money,
    ...{ expressType: 0, type: 0, reason: 0, images: [], refund_content: '' },
  })
/**
 * Returns undefined when nothing was thrown, so a check for a text in the message fails if the act
 * goes through.
 */
const refusal = (act: () => unknown) => {
  try {
    act()
  } catch (outcome) {
    return (outcome as Outcome).msg
  }
}

test('a friend joins, and the full team turns all its orders to awaiting shipment', () => {
  const first = buy(member, tea)
  const team = teamOf(world, first)!
  expect([first.state, membersOf(world, team).length]).toEqual(['gathering', 1])
  expect(refusal(() => ship(world, first))).toContain('等待成团')
  expect(refusal(() => pay([first]))).toContain('已支付')
  const shown = (id: number, visitor?: number) =>
    groupGoods(world, goodsById(world, 401)!, id, visitor).groups
  // The friend is offered the team, while the member, who is in it already, gets no choice from
  // the same link.
  expect(shown(team.id, friend)).toMatchObject({ type: 2, choiceList: { id: team.id, groups_num: 1 } })
  expect(shown(team.id, member)).toMatchObject({ type: 1, choiceList: null })
  const second = buy(friend, { ...tea, groups_id: team.id })
  expect([first.state, second.state, team.state]).toEqual(['paid', 'paid', 'success'])
  // The merchant isn't in the team, so only its being full can be the reason.
  expect(refusal(() => show(merchant, [{ ...tea, groups_id: team.id }]))).toContain('已满员')
})

test('whoever pays when the team has filled up meanwhile begins a new one', () => {
  const team = teamOf(world, buy(member, tea))!
  // Placed while the team still has room, but paid only after the merchant has taken the last
  // place.
  const [late] = show(friend, [{ ...tea, groups_id: team.id }]).place()
  buy(merchant, { ...tea, groups_id: team.id })
  pay([late!])
  expect([late!.state, teamOf(world, late!) === team]).toEqual(['gathering', false])
})

test('a team that runs out is refunded to the balance, vouchers as vouchers', () => {
  // Taken before both purchases: one is paid in money, the other wholly by deductions, and each
  // must come back in its own way.
  const before = (['green_point', 'dz_redpacket'] as const).map(account => balance(world, member, account))
  const stock = skuById(world, 40102)!.stock
  const spent = activities(world, member, 1)
  const paid = buy(member, tea)
  expect(activities(world, member, 1)).toHaveLength(spent.length + 1)
  const [covered] = show(member, [onLadder()], { is_use_red: 1, is_use_vouchers: 1 }).place()
  expect(covered!.pay.price).toBe('0.00')
  settleCovered(world, covered!)
  // No red packet becomes vouchers meanwhile.
  world.released += 86_400
  // The clock alone changes no order; catchUp has to run afterwards for the team to be closed and
  // its orders refunded.
  passTime(world, 86_400)
  catchUp(world)
  expect([paid.state, covered!.state]).toEqual(['refunded', 'refunded'])
  // The clock may have moved on by a second since.
  expect(now(world) - paid.since.refunded!).toBeLessThan(60)
  // Paid through an outside channel, yet given back to the balance. The covered order adds nothing
  // here, as no money was paid for it.
  expect(standing(world, paid, 'money').toFixed(2)).toBe(paid.pay.price)
  expect([balance(world, member, 'green_point'), balance(world, member, 'dz_redpacket')]).toEqual(before)
  expect(skuById(world, 40102)!.stock).toBe(stock)
  // A team that ran out keeps its member, unlike one that somebody leaves by taking back the
  // order.
  expect(membersOf(world, teamOf(world, paid)!)).toHaveLength(1)
  expect(activities(world, member, 1)).toEqual(spent)
})

test('whoever takes back the order leaves the team', () => {
  const first = buy(member, { ...tea, goods_id: 1, sku_id: 101 })
  const team = teamOf(world, first)!
  const second = buy(friend, { ...tea, goods_id: 1, sku_id: 101, groups_id: team.id })
  // Refunds the second order while the team of three is still open, which frees its place.
  move(world, second, 'refunded')
  expect(membersOf(world, team)).toHaveLength(1)
  fillTeam(world, team.id)
  // Filling up brings in two others beside the first buyer, and the refunded order isn't drawn
  // back in.
  expect([first.state, second.state, membersOf(world, team).length]).toEqual(['paid', 'refunded', 3])
})

test.each([
  ['red packets', { is_use_red: 1, is_use_vouchers: 0 }],
  ['red packets and vouchers', { is_use_red: 1, is_use_vouchers: 1 }],
] as const)('a refund gives back %s that paid for it', (_, how) => {
  const owned = () => [balance(world, member, 'dz_redpacket'), balance(world, member, 'green_point')]
  const before = owned()
  const [order] = show(member, [tea], how).place()
  // With vouchers nothing may be left to pay, and such an order is settled without a payment.
  if (Number(order!.pay.price)) pay([order!])
  else settleCovered(world, order!)
  // Without this the last check would also pass if the deductions had never been taken.
  expect(owned()).not.toEqual(before)
  agree(world, askBack(order!, order!.pay.price))
  expect([order!.state, owned()]).toEqual(['refunded', before])
})

test('a case that is open while the team runs out is settled with it', () => {
  const order = buy(member, tea)
  // Asks for 1.00 only, so that the full price at the end shows that the refund of the team has
  // replaced the sum asked for.
  const refund = askBack(order, '1.00')
  expireTeam(world, teamOf(world, order)!.id)
  catchUp(world)
  expect([refund.state, refund.price]).toEqual(['refunded', order.pay.price])
})

test('each way to buy has its price, and whoever joins a team pays that of the team', () => {
  // Round prices and no freight let the totals show the discounts alone: 100.00 becomes 90.00 in a
  // group, and the step 5033 takes that to 72.00.
  skuById(world, 50301)!.price = '100.00'
  skuById(world, 40102)!.price = '100.00'
  goodsById(world, 401)!.freight = goodsById(world, 503)!.freight = '0.00'
  const costs = (item: GroupItem, user = member) => show(user, [item]).allsub
  expect(costs(tea)).toBe('90.00')
  // Team 7 doesn't exist, which would be refused if a purchase alone looked at it.
  expect(costs({ ...tea, type: 'alone', groups_id: 7 })).toBe('100.00')
  expect(costs(onLadder({ ladder_id: 5033 }))).toBe('72.00')
  expect(refusal(() => costs(onLadder({ ladder_id: null })))).toContain('阶梯')
  const team = teamOf(world, buy(friend, onLadder()))!
  // The friend's team is on step 5031, where 90.00 becomes 85.50. The wish for the cheaper 5033 is
  // passed over.
  expect(costs(onLadder({ groups_id: team.id, ladder_id: 5033 }))).toBe('85.50')
})

test('what vouchers pay for earns no red packet, be it all or a part', () => {
  const vouchers = (amount: string) => {
    // Brings the balance to exactly the amount, downwards too: with 30.00 there and 0 wanted,
    // -30.00 is booked.
    const missing = Big(amount).minus(balance(world, member, 'green_point'))
    book(world, { user: member, account: 'green_point', amount: missing, kind: 'gift', title: '' })
    const [order] = show(member, [tea], { is_use_red: 0, is_use_vouchers: 1 }).place()
    return Number(earned(order!))
  }
  const { price } = show(member, [tea]).place()[0]!.pay
  const whole = vouchers('0')
  expect(whole).toBeGreaterThan(0)
  // Compared to within 0.05, since halving the price and the reward can leave fractions of a fen.
  expect(vouchers(Big(price).div(2).toFixed(2))).toBeCloseTo(whole / 2, 1)
  expect(vouchers(price)).toBe(0)
})

test('one person buys only so many in teams, and as many as they like alone', () => {
  const berries: GroupItem = { ...tea, goods_id: 501, sku_id: 50101, number: 2 }
  expect(refusal(() => show(member, [{ ...berries, number: 3 }]))).toContain('限购2件')
  // Each line keeps to the limit by itself; only their sum of 6 breaks it.
  expect(refusal(() => show(member, [berries, berries, berries]))).toContain('限购2件')
  buy(member, berries)
  expect(() => checkLimit(world, member, 501)).toThrow(expect.objectContaining({ code: 3 }))
  buy(member, { ...berries, number: 5, type: 'alone' })
  expireTeam(world, null)
  // What was bought in a team that ran out counts no longer, and the five bought alone never did.
  expect(() => checkLimit(world, member, 501)).not.toThrow()
})

test.each([
  ['several shops', onLadder()],
  ['two orders that cost the same', tea],
])('what deductions cover in %s is settled as a whole', (_, other) => {
  // Half of it is half a fen.
  const odd = Big(balance(world, member, 'dz_redpacket'))
    .minus('0.01')
    .neg()
  // Leaves exactly 0.01 in the account: with 37.50 there, -37.49 is booked. That single fen has to
  // be split between two orders.
  book(world, { user: member, account: 'dz_redpacket', amount: odd, kind: 'gift', title: '' })
  book(world, { user: member, account: 'green_point', amount: 100, kind: 'gift', title: '' })
  const { allsub, place } = show(member, [tea, other], { is_use_red: 1, is_use_vouchers: 1 })
  const orders = place()
  expect([allsub, orders.length]).toEqual(['0.00', 2])
  // Only the first order is handed over, yet both must be gathering afterwards, since they were
  // placed together.
  settleCovered(world, orders[0]!)
  expect(orders.map(({ state }) => state)).toEqual(['gathering', 'gathering'])
})
