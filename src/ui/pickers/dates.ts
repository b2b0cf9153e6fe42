import { today as day } from '@/platform/today'

export const partsOf = (date: string) => date.split('-').map(part => part.padStart(2, '0'))

export const today = () => partsOf(day.value)

export interface Range {
  date1: string
  date2: string
}

/** What keeps two dates from being a range. It spans two days at least. */
export function objection({ date1, date2 }: Range) {
  if (!date1) return '请选择起始日期'
  if (!date2) return '请选择终止日期'
  const [from, to] = [date1, date2].map(date => partsOf(date).join('-')) as [string, string]
  if (from > to) return '起始日期不能晚于终止日期'
  if (from === to) return '起始日期不能等于终止日期'
}
