import type { World } from '..'
import { storeServices } from '../merchants/services'
import { storeById } from '../merchants/stores'
import { costOf } from '../orders/cost'
import { paymentOf, type Way } from '../orders/payments'
import { isGone, type Order } from '../orders/orders'
import { addressesOf } from '../people/addresses'

/** What a purchase is worth as data: one D a yuan. */
export interface DataRecord {
  number: string
  user: number
  amount: string
  way: Way
  /** The mall, the apps beside it, or a store, by what that one offers. */
  place: 'online' | 'cps' | StoreKind
  createtime: number
}

type StoreKind = 'hotels' | 'flower' | 'catering' | 'convenienceStores' | 'otherShop'

const kinds: Partial<Record<string, StoreKind>> = {
  酒店民宿: 'hotels',
  鲜花绿植: 'flower',
  蛋糕甜品: 'flower',
  超市便利: 'convenienceStores',
}

/** The first group of services is about food. */
function kindOf(world: World, shop_id: number): StoreKind {
  const service = storeServices.find(({ id }) => id === storeById(world, shop_id)?.cate_id)
  if (!service) return 'otherShop'
  return kinds[service.name] ?? (service.id < 200 ? 'catering' : 'otherShop')
}

/** Nothing where no goods and no bills are paid for: what a partner spends on those brings nothing either. */
const places: Record<Order['type'], DataRecord['place'] | undefined> = {
  business: undefined,
  buy_num: undefined,
  goods: 'online',
  groups: 'cps',
  level: undefined,
  mobile: 'cps',
  power: 'cps',
  recharge: undefined,
  stored: undefined,
  topup: undefined,
}

/** Everything that has been bought and kept, the latest first. */
export function dataRecords(world: World): DataRecord[] {
  const bought = world.orders.flatMap(order => {
    const place = places[order.type]
    const payment = paymentOf(world, order.id)
    if (!place || !payment || isGone(order)) return []
    const { order_no: number, user, since } = order
    const amount = costOf(order).toFixed(2)
    return [{ number, user, amount, way: payment.way, place, createtime: since.paid! }]
  })
  const sold = world.sales
    .filter(({ state }) => state === 'paid')
    .map(({ trade_no: number, user, real_price: amount, way, shop_id, paytime: createtime }) => ({
      ...{ number, user, amount, way, createtime },
      place: kindOf(world, shop_id),
    }))
  return [...bought, ...sold]
    .filter(({ amount }) => Number(amount) > 0)
    .sort((a, b) => b.createtime - a.createtime)
}

export const cityOf = (world: World, user: number) => addressesOf(world, user)[0]?.city ?? ''
