import type { Room } from './lives'

export const seedLives = (): Room[] => [
  { id: 1, shop_id: 4, state: 1 },
  { id: 2, shop_id: 7, state: 2 },
  { id: 3, shop_id: 5, state: 5 },
]
