import { recordsLink, type ShareCard } from '@/components/share/share'
import { appstc } from '@/corvex'

// What friends are sent of one's rewards.

export const redCard = (): ShareCard => ({
  title: 'Dovena红包',
  text: 'Dovena红包明细，立即点击进入查看详情~',
  image: appstc('/share/red-packet.png'),
  href: recordsLink('pages/page/dovenaRed1', 'packets'),
})

export const subsidyCard = (): ShareCard => ({
  title: '现金补贴',
  text: '现金补贴明细，立即点击进入查看详情~',
  image: appstc('/share/subsidy.png'),
  href: recordsLink('pages/page/shareXiaofeiBuTie', 'subsidies'),
})
