import { inviteLink, type ShareCard } from '@/components/share/share'
import { appstc } from '@/corvex'
import type { Route } from '@/pages'

const forAll = {
  title: '知道的太晚了！原来Dovena数字人会员可以创造这么多价值。',
  text: '大学生、白领、宝妈、消费者、商家不可错过！',
}

/** What friends are sent, who open the sharer's red packet with it. Members have words of their own on each page. */
export const partnerCard = (
  path: Route,
  share_code: string,
  words: Pick<ShareCard, 'title' | 'text'> = forAll,
): ShareCard => ({ ...words, image: appstc('/share/partner.png'), href: inviteLink(path, { share_code }) })
