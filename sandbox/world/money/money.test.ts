/*
 * Checks the money rules on freshly seeded worlds, one for each test. The first test plays
 * hundreds of random deeds and compares the ledger with totals kept by hand. The others follow
 * single paths: withdrawals, refunds, subsidies at midnight, payout notices and earnings. Time
 * moves only through `passTime`, and `catchUp` then does what has fallen due, so the two are
 * called in that order.
 */
import Big from 'big.js'
import { expect, test } from 'vitest'
import { seedWorld, type World } from '..'
import { Outcome } from '../../outcome'
import { passTime } from '../clock'
import { preview, submit } from '../orders/checkout'
import { askPayment, paymentOf, receive, refund, settleCovered } from '../orders/payments'
import { demo } from '../people/demo'
import { personById, tied } from '../people/people'
import { catchUp } from '../routines'
import { giftOf, giveCoupons } from './coupons'
import { earnings } from './earnings'
import { type Account, balance, book, entries } from './ledger'
import { payOut, payoutsToTell, subsidyChannel } from './payouts'
import { orderTopUp } from './topups'
import { approve, askWithdrawal, reject, withdraw } from './withdrawals'
import { sumOf } from './sums'

/** The same numbers at every run. */
function dice(seed: number) {
  // The seed lives on between calls, so each choice depends on all choices before it. Adding or
  // dropping a `pick` changes the whole run that follows.
  return <T>(choices: readonly T[]) => {
    seed = (seed * 48_271) % 2_147_483_647
    return choices[seed % choices.length]!
  }
}

/**
 * Fees, money under way and the accounts outside count as well, so a withdrawal or a subsidy
 * payout only moves yuan within this list and leaves its sum alone.
 */
const yuan: Account[] = [
  'money',
  'takings',
  'settling',
  'withdrawing',
  'fee',
  'wechat',
  'alipay',
  'subsidy_score_money',
]

const people = [demo.member, demo.merchant, demo.friend]
/**
 * Amounts from one fen up to more than most can spend, then some that `wholeFen` refuses: '0' is
 * below the least, and '-5', '0.001', 'NaN' and '1e3' don't fit its pattern.
 */
const amounts = ['0.01', '0.99', '7.30', '19.99', '64.05', '250', '99999', '0', '-5', '0.001', 'NaN', '1e3']

/** Three towels of the own shop, for vouchers. */
function buyTowels(world: World, user: number) {
  const how = { is_use_red: 1, is_use_vouchers: 0, is_use_free_coupon: 0, dispatch_type: 0 } as const
  const item = { goods_id: 105, sku_id: 10501, number: 3 }
  const { token, addressData, orderData } = preview(world, user, { ...how, data: [item] })
  const products = [{ ...item, freight_id: 0, name: '', id_card: '' }]
  const { shop_id } = orderData.lists[0]!
  const shop = { shop_id, coupon_id: 0, products } as const
  return submit(world, user, token, [shop], { ...how, address_id: addressData.id })[0]!
}

test('whatever people do with their money, no fen is lost or made, and nobody owes any', () => {
  const world = seedWorld()
  catchUp(world)
  // Stores get no vouchers meanwhile.
  world.shared = Infinity
  // Withdrawals can then be tried with an Alipay account too.
  personById(world, demo.merchant)!.thirds.alipay = { openid: 'alipay-9', nickname: '顾掌柜' }
  for (const user of people)
    book(world, { user, account: 'green_point', amount: 900, kind: 'gift', title: '测试' })
  // Sums go over all people, so what one gives to another cancels out.
  const sum = (accounts: Account[]) => sumOf(world.ledger.filter(({ account }) => accounts.includes(account)))
  // What should be there. Only a top-up adds yuan, only buying and refunding change the vouchers,
  // and nothing changes the coupons, so a gift must leave their sum as it is.
  const there = { yuan: sum(yuan), vouchers: sum(['green_point']), coupons: sum(['common_coupon']) }

  const pick = dice(20_261)
  const done: Record<string, number> = {}
  const deeds: Record<string, (user: number, amount: string) => void> = {
    topUp(user, amount) {
      const { pay_no } = askPayment(world, [orderTopUp(world, user, amount)], 'wechat')
      receive(world, pay_no)
      // Comes after the payment, so a refused top-up isn't counted.
      there.yuan = there.yuan.plus(amount)
    },
    buy(user) {
      const order = buyTowels(world, user)
      there.vouchers = there.vouchers.minus(order.pay.redpacket_price)
      settleCovered(world, order)
    },
    refund() {
      const order = pick(world.orders.filter(({ pay }) => Number(pay.redpacket_price)))
      refund(world, order)
      there.vouchers = there.vouchers.plus(order.pay.redpacket_price)
    },
    withdraw(user, money) {
      const person = personById(world, user)!
      // An Alipay account is named by the id of its owner and WeChat by the word itself, as
      // `askWithdrawal` compares them.
      const account_id = person.thirds.alipay ? user : 'wechat'
      withdraw(world, askWithdrawal(world, person, pick(['money', 'takings']), { money, account_id }))
    },
    // Any withdrawal may be picked, also one that has been decided, which must then be refused.
    approve: () => approve(world, pick(world.withdrawals)),
    reject: () => reject(world, pick(world.withdrawals), '信息有误'),
    give(user, money) {
      const giver = personById(world, user)!
      giveCoupons(world, giver, personById(world, pick(people))!, giftOf(world, giver, money))
    },
  }

  for (let step = 0; step < 600; step++) {
    const name = pick(Object.keys(deeds))
    // A number here, which hides the imported `entries` within the loop.
    const entries = world.ledger.length
    try {
      deeds[name]!(pick(people), pick(amounts))
      done[name] = (done[name] ?? 0) + 1
    } catch (refusal) {
      // Whoever is refused finds everything as it was.
      if (!(refusal instanceof Outcome)) throw refusal
      // Only the length is really compared. Name and message stand on both sides so that a failure
      // shows which deed was refused and why.
      expect([name, refusal.msg, world.ledger.length]).toEqual([name, refusal.msg, entries])
    }
    passTime(world, 60)
    catchUp(world)
  }

  // Every deed must have succeeded at least once, or the sums below would prove little about it.
  expect(Object.keys(done).sort()).toEqual(Object.keys(deeds).sort())
  expect(sum(yuan).toFixed(2)).toBe(there.yuan.toFixed(2))
  expect(sum(['green_point']).toFixed(2)).toBe(there.vouchers.toFixed(2))
  expect(sum(['common_coupon']).toFixed(2)).toBe(there.coupons.toFixed(2))
  // Late bookings are put in by their time, so the ledger has to be in order without sorting.
  const times = world.ledger.map(({ createtime }) => createtime)
  expect(times).toEqual(times.toSorted((a, b) => a - b))
  for (const { user, account, amount } of world.ledger) {
    expect(Number(balance(world, user, account))).toBeGreaterThanOrEqual(0)
    // Plain decimals with at most two places, without an exponent.
    expect(amount).toMatch(/^-?\d+(\.\d\d?)?$/)
  }
})

test('a withdrawal leaves the balance at once, and all of it comes back when it is refused', () => {
  const world = seedWorld()
  const member = personById(world, demo.member)!
  const accounts = ['money', 'withdrawing', 'fee', 'wechat'] as const
  const before = accounts.map(account => balance(world, member.id, account))
  // Differences from the start, in the order of `accounts`, so the seeded balances don't matter.
  const changes = () =>
    accounts.map((account, index) => Number(Big(balance(world, member.id, account)).minus(before[index]!)))
  const ask = () => {
    const withdrawal = askWithdrawal(world, member, 'money', { money: 100, account_id: 'wechat' })
    withdraw(world, withdrawal)
    return withdrawal
  }

  const first = ask()
  // The fee is 6 of each thousand: 0.60 of 100, which leaves 99.40 on its way.
  expect(changes()).toEqual([-100, 99.4, 0.6, 0])
  reject(world, first, '信息有误')
  expect(changes()).toEqual([0, 0, 0, 0])
  // It has been decided already, and a second decision would move the money again.
  expect(() => approve(world, first)).toThrow()
  approve(world, ask())
  // The refused one left no trace, so these are the changes of the second alone. The fee stays
  // where it was booked.
  expect(changes()).toEqual([-100, 0, 0.6, 99.4])
})

test('what was paid from the balance comes back to it', () => {
  const world = seedWorld()
  const order = world.orders.find(
    ({ id, state }) => state === 'done' && paymentOf(world, id)?.way === 'points',
  )!
  const before = balance(world, order.user, 'money')
  refund(world, order)
  expect(
    Big(balance(world, order.user, 'money'))
      .minus(before)
      .toFixed(2),
  ).toBe(order.pay.price)
})

test('cash subsidies go out at midnight, once, and wait for whoever has no account', () => {
  const world = seedWorld()
  // Without any account outside, the friend's subsidies have nowhere to go.
  personById(world, demo.friend)!.thirds = {}
  const gift = { account: 'subsidy_score_money', amount: 5, kind: 'subsidy', title: '测试' } as const
  for (const user of [demo.member, demo.friend]) book(world, { ...gift, user })
  const have = () => [demo.member, demo.friend].map(user => Number(balance(world, user, gift.account)))
  // Whole balances, with whatever the seed had put there besides the 5.
  const [due, waiting] = have()
  const before = balance(world, demo.member, 'wechat')
  // The first pass crosses midnight and pays. The second stays on the same day and the third finds
  // nothing new, so the figures must not move again.
  for (const days of [1, 0, 1]) {
    passTime(world, days * 86_400)
    catchUp(world)
    expect(have()).toEqual([0, waiting])
    expect(
      Big(balance(world, demo.member, 'wechat'))
        .minus(before)
        .toNumber(),
    ).toBe(due)
  }
  personById(world, demo.member)!.thirds = { alipay: { openid: '', nickname: '' } }
  // The payout is a negative entry in the same account, so only amounts above zero are looked at.
  // This has to come before the next booking, which would otherwise be found instead.
  const paid = entries(world, demo.member, gift.account).findLast(({ amount }) => Number(amount) > 0)!
  const next = book(world, { ...gift, user: demo.member })
  const kept = book(world, { ...gift, user: demo.friend })
  // The paid one stays with WeChat although the member now has only Alipay, the next follows the
  // new account, and the friend's has none.
  expect([paid, next, kept].map(entry => subsidyChannel(world, entry))).toEqual([
    'wechat',
    'alipay',
    undefined,
  ])
})

test('whoever ties an account gets what has waited, and hears of payouts until they turn that off', () => {
  const world = seedWorld()
  const friend = personById(world, demo.friend)!
  book(world, { user: friend.id, account: 'subsidy_score_money', amount: 5, kind: 'subsidy', title: '测试' })
  Object.assign(friend, tied({}, 'weixin', { openid: 'weixin-9', nickname: '大海' }))
  // Pays out 1.00 and returns how many notices that added and how many payouts are still to be
  // told.
  const hears = () => {
    const notices = world.notices.length
    payOut(world, friend.id, 'czb', '1.00', 'wechat')
    return [world.notices.length - notices, payoutsToTell(world, friend.id).length]
  }
  expect(hears()).toEqual([1, 1])
  friend.pay_switch = 0
  // A quiet payout is marked as seen at once, so the one left to tell is still the first.
  expect(hears()).toEqual([0, 1])
  passTime(world, 86_400)
  catchUp(world)
  // The 5 that had waited and two payouts of 1.00.
  expect(balance(world, friend.id, 'wechat')).toBe('7.00')
  friend.pay_switch = 1
  expect(hears()).toEqual([1, 2])
})

test('the earnings of each period and business add up to their figure', () => {
  const world = seedWorld()
  for (const period of [0, 1, 2] as const) {
    // A kind listed under two businesses would count twice in these parts but once in the whole,
    // and the figures would differ.
    const parts = ([0, 1, 3, 4] as const).map(line =>
      sumOf(earnings(world, demo.member, period, line)).toFixed(2),
    )
    const all = parts.reduce((sum, part) => sum.plus(part), Big(0))
    expect(all.toFixed(2)).toBe(sumOf(earnings(world, demo.member, period)).toFixed(2))
  }
})

test('whatever comes into a balance has been earned, unless it was there before', () => {
  const world = seedWorld()
  // Kinds that bring a person's own money in or back. Any other kind booked to the balance must
  // belong to a line of business, or this test fails.
  const before = ['recharge', 'order', 'refund', 'withdraw']
  for (const { id } of world.people) {
    const came = entries(world, id, 'money').filter(({ kind }) => !before.includes(kind))
    const earned = earnings(world, id, 2).filter(({ account }) => account === 'money')
    expect(sumOf(earned).toFixed(2)).toBe(sumOf(came).toFixed(2))
  }
})
