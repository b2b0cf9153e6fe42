import { expect, test } from 'vitest'
import { objection } from './dates'

test.each([
  ['', '', '请选择起始日期'],
  ['2024-3-5', '', '请选择终止日期'],
  ['2024-10-1', '2024-9-30', '起始日期不能晚于终止日期'],
  ['2024-3-5', '2024-3-5', '起始日期不能等于终止日期'],
  ['2024-9-30', '2024-10-1', undefined],
  ['2023-12-31', '2024-1-1', undefined],
])('from %s to %s: %s', (date1, date2, said) => expect(objection({ date1, date2 })).toBe(said))
