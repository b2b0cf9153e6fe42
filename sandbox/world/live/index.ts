import type { Seeds } from '..'
import { seedLives, seedTips } from './demo'
import type { Room } from './lives'
import type { Tip } from './tips'

export interface LiveRecords {
  lives: Room[]
  /** The gifts that were given. */
  tips: Tip[]
}

export const live: Seeds<LiveRecords> = {
  lives: seedLives,
  tips: seedTips,
}
