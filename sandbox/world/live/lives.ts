import type { World } from '..'
import type { Live } from '../../../src/api/live'

/** A live room of a shop. */
export interface Room extends Live {
  shop_id: number
}

export const seedLives = (): Room[] => [
  { id: 1, shop_id: 4, state: 1 },
  { id: 2, shop_id: 7, state: 2 },
  { id: 3, shop_id: 5, state: 5 },
]

export const roomOnAir = (world: World) => world.lives.find(({ state }) => state === 1)
