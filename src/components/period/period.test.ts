import { expect, test } from 'vitest'
import { always, atOpening, beforeDates, fieldsOf, periodText, withSpan, type PeriodPage } from './period'

const range = { date1: '2024-3-1', date2: '2024-3-20' }
const dates = { start_time: '2024-3-1', end_time: '2024-3-20' }
const noDates = { start_time: '', end_time: '' }

test.each([
  ['ledger', always, { ...noDates, month: '' }, ''],
  ['ledger', { ...always, month: 6 }, { ...noDates, month: 6 }, '昨日'],
  ['ledger', { ...always, ...range }, { ...dates, month: '' }, '2024-3-1~2024-3-20'],
  ['mall', always, { ...noDates, month: -1 }, ''],
  [
    'alliance',
    { ...range, month: 2, name: '苏念' },
    { ...dates, month: 2, name: '苏念' },
    '近2个月 2024-3-1~2024-3-20',
  ],
] as const)('%s: what is sent and shown of %o', (page, period, fields, text) => {
  expect(fieldsOf(page, period)).toEqual(fields)
  expect(periodText(page, period)).toBe(text)
})

test('a span can be given up again, and stays as it is while dates stand', () => {
  expect(withSpan({ ...always, month: 2 }).month).toBe('')
  expect(withSpan({ ...always, ...range, month: 2 }, 3).month).toBe(2)
})

test.each([
  ['ledger', { ...always }, { ...always }],
  ['alliance', { ...always, month: 2 }, { ...always, ...range, month: 2 }],
  ['mall', undefined, { ...always, ...range, month: 2 }],
] as [PeriodPage, object | undefined, object][])(
  '%s: dates beside a span, and the next opening',
  (page, before, opening) => {
    expect(beforeDates(page, { ...always, month: 2 })).toEqual(before)
    const chosen = page === 'ledger' ? { ...always, ...range } : { ...always, ...range, month: 2 }
    expect(atOpening(page, chosen)).toEqual(opening)
  },
)
