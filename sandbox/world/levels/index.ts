import type { Seeds } from '..'

export interface LevelsRoom {
  /** Who has registered for a level as a gift and hasn't got it yet. */
  levelGifts: number[]
}

export const levels: Seeds<LevelsRoom> = {
  levelGifts: () => [],
}
