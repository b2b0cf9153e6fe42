import type { Seeds } from '..'

export interface LevelsRecords {
  /** Who has registered for a level as a gift and hasn't got it yet. */
  levelGifts: number[]
}

export const levels: Seeds<LevelsRecords> = {
  levelGifts: () => [],
}
