import Big from 'big.js'
import type { World } from '..'
import { freeShop } from '../../../src/api/shop'
import { addressesOf } from '../people/addresses'
import { lineOf, nameOf, rowsOf } from './bill'
import { day, now } from '../clock'
import { skuById } from '../goods/goods'
import { groupPurchases } from '../groups/demo'
import { levelPurchases } from '../levels/demo'
import { draft, keptAt, type Order, parcelFor, postal, type State } from './orders'
import { type Payment, receipt } from './payments'
import { free } from '../goods/catalogue/mall'
import { crowd, demo } from '../people/demo'
import { sumOf } from '../money/sums'

// What the demo people have bought so far.

interface Purchase {
  /** SKU and number. */
  items: [sku: number, number: number][]
  /** Days ago for each state that it has reached. */
  since: Partial<Record<State, number>>
  more?: Partial<Order<'goods'>>
}

const minutes = 1 / 1440

const purchases: Record<number, Purchase[]> = {
  [demo.member]: [
    { items: [[40103, 1]], since: { unpaid: 40, paid: 40, shipped: 39, received: 35, done: 34 } },
    {
      items: [
        [50301, 1],
        [50401, 2],
      ],
      since: { unpaid: 26, closed: 25.98 },
    },
    { items: [[70102, 1]], since: { unpaid: 21, paid: 21, refunded: 20 } },
    { items: [[30401, 1]], since: { unpaid: 12, paid: 12, shipped: 11, received: 8 } },
    { items: [[100201, 1]], since: { unpaid: 6, paid: 6, shipped: 5, received: 2 } },
    { items: [[10302, 1]], since: { unpaid: 4, paid: 4 }, more: { verifycode: '530718264905' } },
    { items: [[101, 1]], since: { unpaid: 2.2, paid: 2.2, shipped: 1.6 } },
    {
      items: [
        [60204, 1],
        [60501, 2],
      ],
      since: { unpaid: 0.4, paid: 0.4 },
    },
    { items: [[20202, 1]], since: { unpaid: 6 * minutes } },
  ],
  [demo.friend]: [
    { items: [[80102, 1]], since: { unpaid: 11, paid: 11, shipped: 10, received: 7, done: 6 } },
    { items: [[40301, 2]], since: { unpaid: 1, paid: 1 } },
  ],
}

const live = { about: { liveid: '1' } }

/** What some of the others have bought in the mall. */
const others: Record<number, Purchase[]> = {
  11: [{ items: [[30401, 1]], since: { unpaid: 13, paid: 13, shipped: 12, received: 9 } }],
  12: [
    { items: [[100201, 1]], since: { unpaid: 19, paid: 19, shipped: 18, received: 15, done: 14 } },
    { items: [[20202, 1]], since: { unpaid: 0.05, paid: 0.05 } },
  ],
  13: [{ items: [[60501, 3]], since: { unpaid: 2.1, paid: 2.1, shipped: 1.4 } }],
  16: [{ items: [[80102, 1]], since: { unpaid: 0.02, paid: 0.02 } }],
}

/** What the regulars of the tea shop buy elsewhere: in the mall, and from a live room. */
const regulars: Record<number, Purchase[]> = {
  29: [{ items: [[30401, 1]], since: { unpaid: 3.2, paid: 3.2, shipped: 2.5 } }],
  30: [
    { items: [[40103, 1]], since: { unpaid: 9, paid: 9, shipped: 8, received: 5 }, more: live },
    { items: [[60501, 2]], since: { unpaid: 0.03, paid: 0.03 } },
  ],
  31: [{ items: [[40101, 1]], since: { unpaid: 0.01, paid: 0.01 }, more: live }],
}

/** What others have fetched from the merchant's shop, and what still waits there. */
const pickups: Record<number, Purchase[]> = {
  14: [
    {
      items: [[40101, 1]],
      since: { unpaid: 3, paid: 3, received: 2.4 },
      more: { verifycode: '418207365590' },
    },
  ],
  17: [{ items: [[40201, 2]], since: { unpaid: 1.5, paid: 1.5 }, more: { verifycode: '660914273815' } }],
}

/** What everybody else has lately taken out of the free mall: something each. */
export const everydayExchanges = (world: World) =>
  crowd(world).map(({ id }, index) => {
    const place = (index * 5) % free.length
    return {
      user: id,
      sku: (freeShop * 100 + place + 1) * 100 + 1,
      coupons: free[place]!.price,
      daysAgo: 0.01 + index * 0.04,
    }
  })

export const seedOrders = (world: World): Order[] => [
  ...Object.entries({ ...purchases, ...others, ...regulars, ...pickups }).flatMap(([user, list]) =>
    list.map(purchase => buy(world, Number(user), purchase)),
  ),
  ...everydayExchanges(world).map(({ user, sku, daysAgo }) =>
    buy(world, user, { items: [[sku, 1]], since: { unpaid: daysAgo, paid: daysAgo } }),
  ),
  ...groupPurchases(world),
  ...levelPurchases(world),
  recharge(world),
]

/** One of the regulars has charged a phone. */
function recharge(world: World) {
  const time = now(world) - 2 * day
  return draft(world, {
    type: 'mobile',
    about: {
      ...{ account: '13900007755', amount: '100.00', saving: '0.00', subsidy: '0.00' },
      ...{ arrived: '100.00', settled: time },
    },
    user: 33,
    title: '话费充值100元',
    pay: { price: '100.00' },
    state: 'done',
    since: { unpaid: time, paid: time, done: time },
  })
}

function buy(world: World, user: number, { items, since, more }: Purchase) {
  const times = Object.entries(since).map(([state, days]) => [state, Math.round(now(world) - days * day)])
  const lines = items.map(([sku_id, number]) =>
    lineOf(world, { goods_id: skuById(world, sku_id)!.goods_id, sku_id, number }),
  )
  const { shop_id } = lines[0]!.goods
  const sum = sumOf(lines, ({ price, number }) => Big(price).times(number))
  const [money, coupons] = shop_id === freeShop ? [Big(0), sum] : [sum, Big(0)]
  const rows = rowsOf(world, lines, {
    actual_payment: money,
    freight_price: 0,
    redpacket_price: 0,
    free_coupon: coupons,
    discount_price: 0,
  })
  const order = draft(world, {
    type: 'goods',
    about: { liveid: '' },
    user,
    title: nameOf(rows),
    shop_id,
    rows,
    since: Object.fromEntries(times),
    state: times.at(-1)![0] as State,
    address: more?.verifycode ? undefined : postal(addressesOf(world, user)[0]!),
    pay: { price: money.toFixed(2), coupons_price: coupons.toFixed(2) },
    ...more,
  })
  if (order.since.shipped) order.parcel = { ...parcelFor(order), signed: order.since.received ?? 0 }
  order.rewarded = keptAt(order) < now(world)
  return order
}

/** At first the member paid from the balance. */
const fromBalance = (world: World, { user, since, type }: Order) =>
  user === demo.member && type !== 'level' && Number(since.paid) < now(world) - 20 * day

export const seedPayments = (world: World): Payment[] =>
  world.orders.flatMap(order => {
    const { price, coupons_price } = order.pay
    const way = Number(coupons_price) ? 'red' : fromBalance(world, order) ? 'points' : 'wechat'
    const paid = receipt(world, [order], way, price)
    const back = receipt(world, [order], way, `-${price}`)
    return [
      ...(order.since.paid ? [{ ...paid, time: order.since.paid }] : []),
      ...(order.since.refunded ? [{ ...back, time: order.since.refunded }] : []),
    ]
  })
