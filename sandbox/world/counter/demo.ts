import type { World } from '..'
import { nextId, now } from '../clock'
import { storeById } from '../merchants/stores'
import type { Sale } from './sales'

/** What has been paid at some counters today: the store, who bought, yuan, and minutes ago. */
const today: [store: number, user: number, price: string, minutesAgo: number][] = [
  [102, 11, '46.00', 95],
  [102, 19, '28.50', 64],
  [102, 11, '18.00', 12],
  [103, 24, '129.00', 41],
  [103, 18, '66.80', 8],
]

export const seedSales = (world: World): Sale[] =>
  today.map(([shop_id, user, price, minutesAgo]) => {
    const { discount, free_coupon_rate } = storeById(world, shop_id)!
    const time = now(world) - minutesAgo * 60
    const id = nextId(world)
    return {
      ...{ id, user, attempt: `${id}`, shop_id, trade_no: `71000${time}${id}`, way: 'wechat' },
      ...{ price, red_money: '0.00', common_money: '0.00', real_price: price, discount, free_coupon_rate },
      ...{ model: 1, mark: '', state: 'paid', createtime: time, paytime: time, rewarded: false },
    }
  })
