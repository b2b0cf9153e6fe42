/** Rows by the day of their time, in the order in which the days first occur. */
export function byDay<T extends { createtime: number }>(rows: T[]) {
  const days = new Map<string, T[]>()
  for (const row of rows) {
    const date = new Date(row.createtime * 1000)
    const day = [date.getFullYear(), date.getMonth() + 1, date.getDate()].join('-')
    days.set(day, [...(days.get(day) ?? []), row])
  }
  return days
}
