import type { World } from '..'
import { merchantOf, signOf } from '../merchants/merchants'
import { storeById } from '../merchants/stores'
import { isGone } from '../orders/orders'
import { paymentOf } from '../orders/payments'
import { partnersOf, storeToday, today } from './partners'

/** What customers have paid to a shop of the mall. */
const mallTakings = (world: World, shop: number) =>
  world.orders
    .filter(order => order.shop_id === shop && order.since.paid && !isGone(order))
    .map(({ id, user, pay: { price }, since }) => {
      const [real_price, red_money] = paymentOf(world, id)?.way === 'red' ? ['0', price] : [price, '0']
      return { user, real_price, red_money, createtime: since.paid! }
    })

/** The merchants whom somebody has invited: those with a store (1), and those who only sell in the mall (2). */
export const alliesOf = (world: World, user: number) =>
  partnersOf(world, user).flatMap(partner => {
    const merchant = merchantOf(world, partner[0].id)
    if (!merchant) return []
    const { id } = merchant
    return storeById(world, id)
      ? [{ partner, type: 1, ...storeToday(world, partner[0]) }]
      : [{ partner, type: 2, ...signed(world, merchant), ...today(world, mallTakings(world, id)) }]
  })

const signed = (world: World, merchant: Parameters<typeof signOf>[1]) => ({
  shopname: signOf(world, merchant).shopname,
})
