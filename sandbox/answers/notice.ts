/*
 * Serves one page of the caller's notices of the asked type, newest first by createtime;
 * readNotices runs for that user and type before the list is gathered.
 */
import type { NoticeApi } from '../../src/api/notice'
import { paged, type Answers } from '../question'
import { readNotices, shownNotice } from '../world/chat/notices'

export const noticeAnswers: Answers<NoticeApi> = {
  'GET /corvex/notice/getNoticeList': ({ world, send: { type, page }, me }) => {
    const { id } = me()
    readNotices(world, id, type)
    const own = world.notices.filter(({ user, kind }) => user === id && kind === type)
    return paged(
      own.toSorted((a, b) => b.createtime - a.createtime).map(notice => shownNotice(world, notice)),
      page,
    )
  },
}
