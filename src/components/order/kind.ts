import type { Order } from '@/api/order'
import { to } from '@/corvex'

/** Orders of the mall and group buys: each kind has its own endpoints and pages, which are alike. */
export type OrderKind = 'goods' | 'groups'

export const kindOf = ({ goods }: Pick<Order, 'goods'>): OrderKind =>
  goods[0]?.group_type ? 'groups' : 'goods'

const places = { goods: '/pages/user/order', groups: '/pages/apps/groups/order' } as const

export const openOrder = (order: Order) => to(`${places[kindOf(order)]}/details`, { id: order.id })
export const trackOrder = (order: Order) => to(`${places[kindOf(order)]}/logistics`, { id: order.id })
export const commentOrder = (order: Order) => to(`${places[kindOf(order)]}/comment`, { order_id: order.id })

/** The team that an order belongs to. Who buys alone has none. */
export const teamOf = ({ goods }: Pick<Order, 'goods'>) =>
  goods[0]?.group_type !== 'alone' ? goods[0]?.group_no : undefined

export const openTeam = (id?: string) => to('/pages/apps/groups/team', { id })
