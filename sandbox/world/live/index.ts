import type { Seeds } from '..'
import { seedLives } from './demo'
import type { Room } from './lives'

export interface LiveRecords {
  lives: Room[]
}

export const live: Seeds<LiveRecords> = {
  lives: seedLives,
}
