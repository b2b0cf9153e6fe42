import type { Winner } from '@/api/home'
import { useAnswer } from '@/lists/answer'

/** The goods that merchants work with. */
export const useTools = () =>
  useAnswer('GET /corvex/page/businessGoods', { ids: '3630,3632,3633' }, [], goods => goods)

/** A ticker has twelve rows at least: the first one fills it up. */
export const fillUp = (rows: Winner[]) =>
  rows.length ? [...rows, ...Array<Winner>(Math.max(0, 12 - rows.length)).fill(rows[0]!)] : undefined

export const useWinners = () => useAnswer('GET /index/getDovenaList', {}, [], fillUp)

/** Those of this week. */
export const useWeekWinners = () => useAnswer('GET /redpacket/list', {}, [], fillUp)
