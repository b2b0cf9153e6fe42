import type { Winner } from '@/api/home'
import { useAnswer } from '@/ui/lists/answer'
import { questions } from './questions'

/** Missing until they are known. Where there are none, the answer may be no list at all. */
export const useTools = () => useAnswer(...questions.tools, undefined, goods => (goods.length ? goods : []))

/** A ticker has twelve rows at least: the first one fills it up. */
export const fillUp = (rows: Winner[]) =>
  rows.length ? [...rows, ...Array<Winner>(Math.max(0, 12 - rows.length)).fill(rows[0]!)] : undefined

export const useWinners = () => useAnswer(...questions.winners, [], fillUp)

/** Who has got a red packet this week. */
export const useWeekWinners = () => useAnswer('GET /redpacket/list', {}, [], fillUp)
