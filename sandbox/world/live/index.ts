import type { Seeds } from '..'
import { seedLives } from './demo'
import type { Room } from './lives'

export interface LiveRoom {
  lives: Room[]
}

export const live: Seeds<LiveRoom> = {
  lives: seedLives,
}
