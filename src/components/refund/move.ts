import type { RefundState } from '@/api/refund'
import { wasDone } from '@/ui/forms/surely'
import { whileLoading } from '@/platform/feedback'
import { call, type Reply } from '@/platform/request'

/** Has the case come into this state, as the buyer wished? Where the answer got lost, the case itself tells. */
export const hasMoved = (id: number, state: RefundState, asked: Promise<Reply<unknown>>) =>
  whileLoading(
    '提交中',
    wasDone(asked, async () => {
      const refund = await call('GET /corvex/refund/getRefundInfo', { id: String(id) })
      return refund.code === 1 && refund.data.state === state
    }),
  )
