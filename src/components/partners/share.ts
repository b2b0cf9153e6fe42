import { inviteLink, type ShareCard } from '@/components/share/share'
import { appstc } from '@/corvex'
import type { Route } from '@/pages'

export const forAll = {
  title: '知道的太晚了！原来Dovena数字人会员可以创造这么多价值。',
  text: '大学生、白领、宝妈、消费者、商家不可错过！',
}

/** What members say of it. */
export const forFriends = {
  title: '最高100元现金红包补贴！亲测，我已领到现金红包秒到零钱。',
  text: '太好玩儿了，边花边赚。',
}

/** What friends are sent, who open the sharer's red packet with it. Members have words of their own on each page. */
export const partnerCard = (path: Route, share_code: string, words = forAll): ShareCard => ({
  ...words,
  keepsTitle: true,
  image: appstc('/share/partner.png'),
  href: inviteLink(path, { share_code }),
})
