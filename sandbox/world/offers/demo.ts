import type { World } from '..'
import { day, now } from '../clock'
import { demo } from '../people/demo'
import type { OutsidePurchase } from './orders'

/** Channel, what it was, price, days ago. */
const purchases: [channel: number, title: string, price: string, days: number, refunded?: true][] = [
  [1, '外卖订单：河畔烩面馆（东风南路店）', '26.80', 2],
  [1, '95号汽油 32.5升', '253.50', 5],
  [2, '外卖订单：牛油小火锅双人餐', '88.00', 9],
  [2, '外卖订单：鲜榨橙汁两杯', '31.60', 12, true],
  [15, '快车：郑州东站 → 会展中心', '18.40', 3],
  [168, '酒店预订：湖畔客栈 大床房1晚', '236.00', 20],
  [40, '纯棉四件套 1.8米床', '169.00', 15],
  [6, '电影票2张：周末夜场', '65.80', 7],
  [36, '演唱会门票 内场', '680.00', 30, true],
]

export const seedOutsidePurchases = (world: World): OutsidePurchase[] =>
  purchases.map(([channel, title, price, days, refunded = false], index) => ({
    id: index + 1,
    user: demo.member,
    ...{ channel, title, price, refunded },
    createtime: now(world) - days * day,
  }))
