import { untilEmpty, usePagedList } from '@/ui/lists/paged'
import { call, mapReply } from '@/platform/request'

/** What was granted (1) or spent (2). */
export const useVoucherLogs = (status: 1 | 2) =>
  usePagedList(page =>
    untilEmpty(
      page,
      mapReply(call('POST /user/greenPointLogs', { page, status }), ({ list }) => list ?? []),
    ),
  )
