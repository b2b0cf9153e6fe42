import type { World } from '..'
import { now, timeText } from '../clock'
import { merchantOf } from '../merchants/merchants'

/** Today's points: one for each yuan spent, or earned at one's own shop, and ten for each friend brought along. */
export function activeValue(world: World, user: number) {
  const date = (time = 0) => timeText(time).slice(0, 10)
  const isToday = (time?: number) => date(time) === date(now(world))
  const shop = merchantOf(world, user)?.id
  const trade = world.orders
    .filter(order => (order.user === user || order.shop_id === shop) && isToday(order.since.paid))
    .reduce((sum, { pay }) => sum + Math.round(Number(pay.price)), 0)
  const counters = world.sales
    .filter(
      ({ user: buyer, shop_id, state, paytime }) =>
        (buyer === user || shop_id === shop) && state === 'paid' && isToday(paytime),
    )
    .reduce((sum, { real_price }) => sum + Math.round(Number(real_price)), 0)
  const friends = world.relations.filter(
    ({ kind, from, createtime }) => kind === 'invited' && from === user && isToday(createtime),
  )
  return trade + counters + 10 * friends.length
}
