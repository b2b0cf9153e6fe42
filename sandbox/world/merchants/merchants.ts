import type { World } from '..'
import { nextId } from '../clock'
import { shopById } from './shops'
import { storeById } from './stores'

/** Somebody who sells: in the mall, in a store around the corner, or in both. Shop and store go by the same number. */
export interface Merchant {
  id: number
  owner: number
  /** Who helps behind the counter. The takings are none of their business. */
  staff: number[]
}

export const merchantById = (world: World, id: number) => world.merchants.find(merchant => merchant.id === id)

/** The merchant of whom a person is the owner. */
export const merchantOf = (world: World, user: number) => world.merchants.find(({ owner }) => owner === user)

/** The store around the corner of which a person is the owner. */
export const ownStore = (world: World, user: number) => storeById(world, merchantOf(world, user)?.id ?? 0)

/** Makes a merchant of whoever is none yet. */
export function enlist(world: World, owner: number) {
  const known = merchantOf(world, owner)
  if (known) return known
  const merchant: Merchant = { id: nextId(world), owner, staff: [] }
  world.merchants.push(merchant)
  return merchant
}

/** How customers know a merchant. */
export const signOf = (world: World, { id }: Merchant) => (shopById(world, id) ?? storeById(world, id))!
