import type { World } from '..'
import { now } from '../clock'
import { storeById } from '../merchants/stores'
import { randomNumber } from '../random'
import type { Sale } from './sales'

type Facts = Pick<Sale, 'shop_id' | 'user' | 'price'> & Partial<Sale> & { minutesAgo: number }

/** What has been paid at some counters today: the store, who bought, yuan, and minutes ago. */
const today: [store: number, user: number, price: string, minutesAgo: number][] = [
  [102, 11, '46.00', 95],
  [102, 19, '28.50', 64],
  [102, 11, '18.00', 12],
  [103, 24, '129.00', 41],
  [103, 18, '66.80', 8],
  [104, 12, '138.00', 55],
  [104, 20, '96.00', 27],
]

/** So many stores have taken something in the last days, too. The first one waits for its first customer. */
const busy = 12
const breakfasts = 101

const lately = (world: World) =>
  world.stores
    .filter(({ id }) => id > breakfasts)
    .slice(0, busy)
    .map(({ id: shop_id }, index): Facts => ({
      ...{ shop_id, user: regulars[index % 6]!, price: prices[index % prices.length]! },
      minutesAgo: 1500 + index * 611,
      rewarded: true,
    }))

const teaShop = 4
/** Who drinks there, the first ones since they came by and scanned the code. */
export const regulars = [29, 30, 31, 32, 33, 34, 13, 17, 22, 25]
const prices = ['38.00', '68.00', '128.00', '26.50', '198.00', '45.80', '88.00', '15.00', '268.00']
const marks = ['', '', '少放糖', '', '打包两份', '', '', '靠窗的位子', '']

/** The last ones have just been, the others came once or twice in half a day. */
const minutesAgo = (index: number) =>
  index < 6 ? 6 + index * 23 : index * 520 - 2300 + ((index * 131) % 170)

/** Some weeks at the tea shop, with both codes. Every fourth customer pays with vouchers. */
const weeks = Array.from({ length: 72 }, (_, index): Facts => {
  const price = prices[(index * 5) % prices.length]!
  const vouchers = index % 4 === 1
  return {
    ...{
      shop_id: teaShop,
      user: regulars[(index * 7) % regulars.length]!,
      price,
      minutesAgo: minutesAgo(index),
    },
    mark: marks[index % marks.length],
    model: !vouchers && index % 3 === 0 ? 2 : 1,
    ...(vouchers && { way: 'red', red_money: price, real_price: '0.00' }),
    rewarded: true,
  }
})

export const seedSales = (world: World): Sale[] =>
  [
    ...weeks.toReversed(),
    ...lately(world),
    ...today.map(([shop_id, user, price, minutesAgo]): Facts => ({ shop_id, user, price, minutesAgo })),
  ].map(({ minutesAgo, ...facts }, index) => {
    const { discount, free_coupon_rate } = storeById(world, facts.shop_id)!
    const time = now(world) - minutesAgo * 60
    const id = 7001 + index
    return {
      ...{ id, attempt: `${id}`, trade_no: randomNumber('71000'), way: 'wechat', discount, free_coupon_rate },
      ...{ red_money: '0.00', common_money: '0.00', real_price: facts.price, model: 1, mark: '' },
      ...{ state: 'paid', createtime: time, paytime: time, rewarded: false },
      ...facts,
    }
  })
