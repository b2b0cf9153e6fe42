import type { Seeds } from '..'
import { type Room, seedLives } from './lives'

export interface LiveRoom {
  lives: Room[]
}

export const live: Seeds<LiveRoom> = {
  lives: seedLives,
}
