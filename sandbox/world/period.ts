import type { World } from '.'
import { dateText, day, now } from './clock'

/** 2024-3-5 as dates are compared. */
const dateOf = (text: string) =>
  text
    .split('-')
    .map(part => part.padStart(2, '0'))
    .join('-')

/** The first and the last day of what can be chosen: months, a week, yesterday. */
const spans: Record<number, [first: number, last: number]> = {
  1: [30, 0],
  2: [60, 0],
  3: [90, 0],
  5: [6, 0],
  6: [1, 1],
}

/** Picks out what is of a span of days and a range of dates, where they were chosen: `rows.filter(isWithin(world, …))`. */
export function isWithin(
  world: World,
  { span, start_time, end_time }: { span?: number | string; start_time?: string; end_time?: string },
) {
  const [first, last] = spans[Number(span)] ?? []
  const ago = (days?: number) => (days === undefined ? '' : dateText(now(world) - days * day))
  const from = [ago(first), start_time && dateOf(start_time)]
  const to = [ago(last), end_time && dateOf(end_time)]
  return ({ createtime }: { createtime: number }) => {
    const date = dateText(createtime)
    return from.every(from => !from || date >= from) && to.every(to => !to || date <= to)
  }
}
