import type { World } from '..'
import { shopById } from './shops'
import { storeById } from './stores'

/** Somebody who sells: in the mall, in a store around the corner, or in both. Shop and store go by the same number. */
export interface Merchant {
  id: number
  owner: number
  staff: number[]
}

export const merchantById = (world: World, id: number) => world.merchants.find(merchant => merchant.id === id)

/** The merchant that a person is. */
export const merchantOf = (world: World, user: number) => world.merchants.find(({ owner }) => owner === user)

/** The merchant for whom a person stands behind the counter, as owner or staff. */
export const employerOf = (world: World, user: number) =>
  merchantOf(world, user) ?? world.merchants.find(({ staff }) => staff.includes(user))

/** How customers know a merchant. */
export const signOf = (world: World, { id }: Merchant) => (shopById(world, id) ?? storeById(world, id))!
