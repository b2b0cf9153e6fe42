/** What a list was narrowed down to: a recent span and a range of dates, and perhaps a partner by their name. */
export interface Period {
  /** The number of a span; nothing without one. */
  month: number | ''
  /** 2024-3-5, or nothing. */
  date1: string
  date2: string
  name: string
}

export const always: Period = { month: '', date1: '', date2: '', name: '' }

export interface PeriodOptions {
  title: string
  /** Stands over the spans. */
  heading?: string
  spans: { id: number; name: string }[]
  /** Sent where no span was chosen. */
  none: '' | -1
  /** The title of the dates' own sheet. */
  dates?: string
  /** Whoever opens it begins without dates. */
  fresh?: true
  /** Dates take the place of a span, or have to wait until none is chosen; otherwise both narrow the list. */
  apart?: 'replace' | 'wait'
  /** Partners can be looked for by their names. */
  named?: true
}

const months = {
  title: '订单筛选',
  heading: '订单时间',
  spans: [
    { id: 1, name: '近1个月' },
    { id: 2, name: '近2个月' },
    { id: 3, name: '近3个月' },
  ],
  none: '',
} as const satisfies Partial<PeriodOptions>

/** How the filter goes on each page that has one. */
export const periods = {
  ledger: {
    title: '时间筛选',
    spans: [
      { id: 6, name: '昨日' },
      { id: 5, name: '近一周' },
      { id: 1, name: '近1个月' },
    ],
    none: '',
    fresh: true,
    apart: 'replace',
  },
  dividend: { ...months, dates: '共享分红', fresh: true },
  dividendIncomes: { ...months, named: true },
  rent: { ...months, dates: '房租补贴', fresh: true },
  alliance: { ...months, none: -1, named: true },
  warehouse: { ...months, none: -1, named: true },
  mall: { ...months, none: -1, named: true, apart: 'wait' },
} satisfies Record<string, PeriodOptions>

export type PeriodPage = keyof typeof periods

const optionsOf = (page: PeriodPage): PeriodOptions => periods[page]

export const hasRange = ({ date1, date2 }: Period) => Boolean(date1 && date2)

/** What a request carries of it. */
export const fieldsOf = (page: PeriodPage, { month, date1, date2, name }: Period) => ({
  start_time: date1,
  end_time: date2,
  month: month || optionsOf(page).none,
  ...(name && { name }),
})

/** In a few words, or none where nothing was chosen. */
export function periodText(page: PeriodPage, period: Period) {
  const span = optionsOf(page).spans.find(({ id }) => id === period.month)
  const dates = hasRange(period) ? `${period.date1}~${period.date2}` : ''
  return [span?.name, dates].filter(Boolean).join(' ')
}

/** With what the filter begins when somebody opens it. */
export const atOpening = (page: PeriodPage, period: Period): Period =>
  optionsOf(page).fresh ? { ...period, date1: '', date2: '' } : { ...period }

/** A tap on a span: while dates stand, they alone count. */
export const withSpan = (period: Period, month?: number): Period =>
  hasRange(period) ? period : { ...period, month: month ?? '' }

/** What is left when somebody goes on to choose dates; nothing where they can't. */
export function beforeDates(page: PeriodPage, period: Period): Period | undefined {
  const { apart } = optionsOf(page)
  if (apart === 'wait' && period.month) return
  return apart === 'replace' ? { ...period, month: '' } : period
}
