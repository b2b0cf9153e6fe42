import type { Paged } from '.'

/** Something that the platform tells a user. What a kind of notice doesn't need is empty. */
export interface Notice {
  id: number
  title: string
  /** Ready to be shown. */
  createtime: string
  /** What it leads to; 0 for nothing. */
  modules_id: number
  url: string
  image: string
  /** HTML, but a plain text where it is about an order. */
  content: string
  /** Who sent it: a shop. */
  come: string
  /** Where money has gone to, in words. */
  pay_text: string
  nickname: string
  money: string | number
  memo: string
}

export interface NoticeApi {
  /** What was listed counts as read. */
  'GET /corvex/notice/getNoticeList': {
    send: { type: 'notice' | 'order'; page: number }
    data: Paged<Notice>
  }
}
