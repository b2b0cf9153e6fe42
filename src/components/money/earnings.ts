import type { Paged, Send } from '@/api'
import type { IncomeLog } from '@/api/wallet'
import { asPage } from '@/lists/paged'
import { call, type Reply } from '@/platform/request'

const lines: Record<number, string> = {
  0: '线上商城',
  1: '数据概况',
  2: '联盟商家',
  3: '数商/数店',
}

/** What the earnings of a period are called, by the line of business that they came from. */
export const earningsTitle = (period: number, line: number) =>
  `${['今日', '本月'][period] ?? '历史'}${lines[line] ?? '消费合伙人'}收益`

/** Earnings come page by page, red packets all at once. */
export async function loadEarnings(
  which: Send<'POST /corvex/user/getIncomeDetail'>,
): Promise<Reply<Paged<IncomeLog>>> {
  const reply = await call('POST /corvex/user/getIncomeDetail', which)
  if (reply.code !== 1) return reply
  return { ...reply, data: Array.isArray(reply.data) ? asPage(reply.data) : reply.data }
}
