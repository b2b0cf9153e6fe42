import { usePagedList } from '@/ui/lists/paged'
import { onPullDownRefresh } from '@/platform/page'
import { call } from '@/platform/request'
import { setNotices } from '@/store/statistics'

/** What somebody was told of their money, or of their orders. Who looks has no unread ones any more. */
export function useNotices(type: 'notice' | 'order') {
  const list = usePagedList(page => call('GET /corvex/notice/getNoticeList', { type, page }))
  function look() {
    setNotices({ [type]: 0 })
    return list.refresh()
  }
  void look()
  onPullDownRefresh(look)
  return list
}
