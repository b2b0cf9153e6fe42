import type { World } from '..'
import type { Live } from '../../../src/api/live'

/** A live room of a shop. */
export interface Room extends Live {
  shop_id: number
}

export const roomOnAir = (world: World, shop?: number) =>
  world.lives.find(({ state, shop_id }) => state === 1 && (shop === undefined || shop === shop_id))
