import type { World } from '..'
import { day, now } from '../clock'
import { draft, type Order } from '../orders/orders'
import { demo } from '../people/demo'
import { levelById } from './levels'

/** Who has bought which level how many days ago. */
const purchases: [user: number, level: number, daysAgo: number][] = [
  [demo.member, 3, 150],
  [demo.member, 4, 60],
  [demo.merchant, 3, 90],
]

export const levelPurchases = (world: World): Order[] =>
  purchases.map(([user, level, daysAgo]) => {
    const { name, price } = levelById(level)
    const time = now(world) - daysAgo * day
    return draft(world, {
      type: 'level',
      about: { level },
      user,
      title: `开通${name}`,
      state: 'done',
      since: { unpaid: time, paid: time, done: time },
      pay: { price },
    })
  })
