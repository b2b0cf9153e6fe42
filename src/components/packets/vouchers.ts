import { untilEmpty, usePagedList } from '@/lists/paged'
import { call } from '@/platform/request'

/** What was granted (1) or spent (2). */
export const useVoucherLogs = (status: 1 | 2) =>
  usePagedList(page =>
    untilEmpty(
      page,
      call('POST /user/greenPointLogs', { page, status }).then(reply =>
        reply.code === 1 ? { ...reply, data: reply.data.list ?? [] } : reply,
      ),
    ),
  )
