import type { World } from '..'
import type { Live } from '../../../src/api/live'

/** A live room of a shop. */
export interface Room extends Live {
  shop_id: number
}

export const roomOnAir = (world: World) => world.lives.find(({ state }) => state === 1)
