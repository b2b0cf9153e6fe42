import type { World } from '..'
import type { ClaimTab } from '../../../src/api/packets'
import { freeShop } from '../../../src/api/shop'
import { dateText, day, nextId, now } from '../clock'
import { everydayExchanges } from '../orders/demo'
import { earned } from '../orders/orders'
import { paymentOf } from '../orders/payments'
import { payShares } from '../counter/shares'
import { merchantById } from '../merchants/merchants'
import { amountOf } from '../packets/daily'
import { seedGains } from '../partners/demo'
import { payPartners } from '../partners/incomes'
import { crowd, demo } from '../people/demo'
import { personById } from '../people/people'
import type { Account, Entry } from './ledger'
import { withdrawn } from './demoWithdrawals'

type Line = Pick<Entry, 'account' | 'amount' | 'kind' | 'title'> & { ref?: string; daysAgo: number }

const opening: Record<number, Line[]> = {
  [demo.member]: [
    { account: 'money', amount: '500.00', kind: 'recharge', title: '余额充值', daysAgo: 62 },
    { account: 'money', amount: '200.00', kind: 'recharge', title: '余额充值', daysAgo: 21 },
    { account: 'money', amount: '52.30', kind: 'income', title: '好友消费收益', daysAgo: 9 },
    { account: 'money', amount: '18.20', kind: 'income', title: '好友购物收益', daysAgo: 0.02 },
    { account: 'money', amount: '3.60', kind: 'data', title: '数据贡献收益', daysAgo: 5 },
    { account: 'money', amount: '-36.50', kind: 'order', title: '到店消费', daysAgo: 3 },
    { account: 'dz_redpacket', amount: '1380.00', kind: 'upgrade', title: '周年庆活动赠送', daysAgo: 60 },
    { account: 'dz_redpacket', amount: '36.00', kind: 'software', title: '收银软件', daysAgo: 20 },
    { account: 'dz_redpacket', amount: '19.72', kind: 'partner', title: '合伙人消费返红包', daysAgo: 6 },
    { account: 'dz_redpacket', amount: '26.80', kind: 'bounty', title: '赏金令', daysAgo: 1.5 },
    { account: 'green_point', amount: '120.00', kind: 'upgrade', title: '周年庆活动赠送', daysAgo: 60 },
    { account: 'green_point', amount: '53.26', kind: 'redpacket', title: '购物赠送消费券', daysAgo: 40 },
    { account: 'green_point', amount: '-18.00', kind: 'order', title: '到店抵扣', daysAgo: 3 },
    { account: 'free_coupon', amount: '300.00', kind: 'upgrade', title: '周年庆活动赠送', daysAgo: 60 },
    { account: 'free_coupon', amount: '-40.00', kind: 'order', title: '免费商城兑换', daysAgo: 12 },
    { account: 'common_coupon', amount: '128.00', kind: 'upgrade', title: '周年庆活动赠送', daysAgo: 60 },
    { account: 'common_coupon', amount: '32.00', kind: 'redpacket', title: '购物赠送联盟券', daysAgo: 40 },
    { account: 'subsidy_score_money', amount: '38.00', kind: 'subsidy', title: '消费补贴到账', daysAgo: 15 },
    { account: 'subsidy_score_money', amount: '11.60', kind: 'partner', title: '合伙人消费补贴', daysAgo: 4 },
    {
      account: 'subsidy_score_money',
      amount: '18.40',
      kind: 'subsidy',
      title: '消费补贴到账',
      daysAgo: 0.02,
    },
    { account: 'dataScore', amount: '86.60', kind: 'data', title: '数据贡献红包', daysAgo: 7 },
    { account: 'czb_price', amount: '50.00', kind: 'gift', title: '加油礼金', daysAgo: 30 },
    { account: 'mobile_recharge_price', amount: '30.00', kind: 'gift', title: '话费礼金', daysAgo: 30 },
    { account: 'power_price', amount: '20.00', kind: 'gift', title: '电费礼金', daysAgo: 30 },
    { account: 'business_num', amount: '3', kind: 'gift', title: '开通数店SVIP赠送', daysAgo: 60 },
    {
      account: 'business_num',
      amount: '-1',
      kind: 'upgrade',
      title: '激活数商',
      ref: '13',
      daysAgo: 12,
    },
    { account: 'score', amount: '860', kind: 'redpacket', title: '购物得积分', daysAgo: 40 },
    { account: 'score', amount: '20', kind: 'signin', title: '每日签到', daysAgo: 2 },
    { account: 'score', amount: '20', kind: 'signin', title: '每日签到', daysAgo: 1 },
  ],
  [demo.merchant]: [
    { account: 'money', amount: '268.00', kind: 'income', title: '好友消费收益', daysAgo: 20 },
    { account: 'dz_redpacket', amount: '268.80', kind: 'upgrade', title: '周年庆活动赠送', daysAgo: 90 },
    { account: 'green_point', amount: '96.00', kind: 'redpacket', title: '购物赠送消费券', daysAgo: 33 },
    { account: 'free_coupon', amount: '60.00', kind: 'upgrade', title: '周年庆活动赠送', daysAgo: 90 },
    { account: 'common_coupon', amount: '200.00', kind: 'upgrade', title: '周年庆活动赠送', daysAgo: 90 },
    { account: 'subsidy_score_money', amount: '18.80', kind: 'subsidy', title: '消费补贴到账', daysAgo: 6 },
    { account: 'score', amount: '320', kind: 'redpacket', title: '购物得积分', daysAgo: 33 },
  ],
  [demo.friend]: [
    { account: 'money', amount: '88.00', kind: 'recharge', title: '余额充值', daysAgo: 20 },
    { account: 'dz_redpacket', amount: '46.20', kind: 'redpacket', title: '购物返红包', daysAgo: 11 },
    { account: 'green_point', amount: '18.00', kind: 'redpacket', title: '购物赠送消费券', daysAgo: 11 },
    { account: 'money', amount: '6.66', kind: 'active', title: '活跃值加速收益', daysAgo: 1 },
    { account: 'free_coupon', amount: '60.00', kind: 'gift', title: '新人礼', daysAgo: 150 },
    { account: 'common_coupon', amount: '15.00', kind: 'gift', title: '新人礼', daysAgo: 150 },
    { account: 'score', amount: '60', kind: 'signin', title: '每日签到', daysAgo: 5 },
  ],
}

/** What everybody else got these days, and what they gave for a gift of the free mall. */
const everyday = (world: World) =>
  everydayExchanges(world).map(({ user, coupons, daysAgo }, index): [user: number, lines: Line[]] => {
    const amount = (scale: number) => (((index * 37 + scale) % 89) * 0.7 + 3.2).toFixed(2)
    return [
      user,
      [
        {
          account: 'dz_redpacket',
          amount: amount(13),
          kind: 'redpacket',
          title: '购物返红包',
          daysAgo: index * 0.03,
        },
        {
          account: 'dz_redpacket',
          amount: amount(61),
          kind: 'partner',
          title: '合伙人消费返红包',
          daysAgo: 1 + index * 0.04,
        },
        {
          account: 'subsidy_score_money',
          amount: amount(29),
          kind: 'subsidy',
          title: '消费补贴到账',
          daysAgo: index * 0.05,
        },
        {
          account: 'subsidy_score_money',
          amount: amount(47),
          kind: 'subsidy',
          title: '消费补贴到账',
          daysAgo: 2 + index * 0.05,
        },
        { account: 'free_coupon', amount: '60.00', kind: 'gift', title: '新人礼', daysAgo: 10 },
        {
          account: 'free_coupon',
          amount: (-coupons).toFixed(2),
          kind: 'order',
          title: '免费商城兑换',
          ref: world.orders.find(order => order.user === user && order.shop_id === freeShop)!.order_no,
          daysAgo,
        },
      ],
    ]
  })

/** What the platform has shared with the stores so far. */
const shared = (world: World) =>
  world.stores.map(({ id, views }, index): [user: number, lines: Line[]] => [
    merchantById(world, id)!.owner,
    [1, 2].map(week => ({
      account: 'wechat',
      amount: (views / (20 + week * 7)).toFixed(2),
      kind: 'dividend',
      title: '数店共享分红',
      daysAgo: week * 7 + index / 24,
    })),
  ])

/** What customers have paid with vouchers at a counter, which they had got before. */
const vouchers = (world: World) =>
  world.sales
    .filter(({ red_money }) => Number(red_money))
    .flatMap(
      ({ shop_id, user, red_money: amount, trade_no: ref, paytime }): [user: number, lines: Line[]][] => {
        const daysAgo = (now(world) - paytime) / day
        const account = 'green_point'
        return [
          [
            merchantById(world, shop_id)!.owner,
            [{ account: 'takings', amount, kind: 'takings', title: '消费券货款', ref, daysAgo }],
          ],
          [
            user,
            [
              { account, amount, kind: 'redpacket', title: '购物赠送消费券', daysAgo: daysAgo + 3 },
              { account, amount: `-${amount}`, kind: 'order', title: '到店抵扣', ref, daysAgo },
            ],
          ],
        ]
      },
    )

/** What was paid for from the balance, and came back there. */
const spent = (world: World) =>
  world.orders
    .filter(({ id }) => paymentOf(world, id)?.way === 'points')
    .map(({ user, order_no: ref, pay, since }): [user: number, lines: Line[]] => {
      const line = { account: 'money', ref } as const
      const daysAgo = (time: number) => (now(world) - time) / day
      const paid: Line = {
        ...{ ...line, amount: `-${pay.price}`, kind: 'order', title: '余额支付' },
        daysAgo: daysAgo(since.paid!),
      }
      if (!since.refunded) return [user, [paid]]
      const back = { ...line, amount: pay.price, kind: 'refund', title: '订单退款' } as const
      return [user, [paid, { ...back, daysAgo: daysAgo(since.refunded) }]]
    })

/** What orders have earned that are long done. */
const earnings = (world: World) =>
  world.orders
    .filter(({ state, since }) => state === 'done' && since.received! < now(world) - 30 * day)
    .map((order): [user: number, lines: Line[]] => [
      order.user,
      [
        {
          account: 'dz_redpacket',
          amount: earned(order),
          kind: 'redpacket',
          title: '购物返红包',
          ref: order.order_no,
          daysAgo: (now(world) - order.since.received!) / day - 7,
        },
      ],
    ])

/** Who comes every day: signs in, and claims the red packets of the day. */
const habits = (world: World) => {
  const past = (days: number) => Array.from({ length: days }, (_, index) => index + 1)
  const dateOf = (daysAgo: number) => dateText(now(world) - daysAgo * day)
  const claims = (user: number, packet: ClaimTab, account: Account): [user: number, lines: Line[]] => [
    user,
    past(user === demo.member ? 23 : 8).map(daysAgo => ({
      account,
      amount: amountOf(personById(world, user)!, packet, now(world) - daysAgo * day),
      kind: 'daily',
      title: '每日领红包',
      ref: `${packet} ${dateOf(daysAgo)}`,
      daysAgo,
    })),
  ]
  const signins = crowd(world).map(({ id }, index): [user: number, lines: Line[]] => [
    id,
    past((index * 5) % 19).map(daysAgo => ({
      account: 'score',
      amount: '20',
      kind: 'signin',
      title: '每日签到',
      daysAgo,
    })),
  ])
  return [
    claims(demo.member, 'user', 'wechat'),
    claims(demo.merchant, 'user', 'alipay'),
    claims(demo.merchant, 'shop', 'alipay'),
    ...signins,
  ]
}

/** What was paid for had a number, also where it is no longer on record. */
function refOf({ kind }: Pick<Line, 'kind'>, createtime: number, id: number) {
  if (kind === 'signin') return dateText(createtime)
  return kind === 'order' ? `${createtime}${id}` : ''
}

export function seedLedger(world: World): Entry[] {
  world.ledger = [
    ...Object.entries(opening),
    ...everyday(world),
    ...shared(world),
    ...vouchers(world),
    ...spent(world),
    ...earnings(world),
    ...habits(world),
  ]
    .flatMap(([user, lines]) =>
      lines.map(({ daysAgo, ...line }) => {
        const createtime = Math.round(now(world) - daysAgo * day)
        const id = nextId(world)
        return { id, user: Number(user), ref: refOf(line, createtime, id), ...line, createtime }
      }),
    )
    .concat(
      withdrawn(world),
      seedGains(world).map(gain => ({ id: nextId(world), ...gain })),
    )
  payPartners(world)
  payShares(world)
  return world.ledger.sort((a, b) => a.createtime - b.createtime)
}
