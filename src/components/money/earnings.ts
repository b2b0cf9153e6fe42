import type { Send } from '@/api'
import { known } from '@/corvex'
import { asPage } from '@/ui/lists/paged'
import { call, mapReply } from '@/platform/request'

const lines: Record<number, string> = {
  0: '线上商城',
  1: '数据概况',
  2: '联盟商家',
  3: '数商/数店',
}

/** What the earnings of a period are called, by the line of business that they came from. */
export const earningsTitle = (period: number, line: number) =>
  `${['今日', '本月'][period] ?? '历史'}${lines[line] ?? '消费合伙人'}收益`

/** What they come to, as it stands above them where the page was told of it. The server may leave a 0 empty. */
export const earningsSum = (total?: string) => (total === undefined ? total : `${known(total)}元`)

/** Earnings come page by page, red packets all at once. */
export const loadEarnings = (which: Send<'POST /corvex/user/getIncomeDetail'>) =>
  mapReply(call('POST /corvex/user/getIncomeDetail', which), data =>
    Array.isArray(data) ? asPage(data) : data,
  )
