import type { World } from '..'
import type { Message as Body } from '../../../src/api/chat'
import { nextId, now, day } from '../clock'
import { demo } from '../people/demo'
import { merchantById } from '../merchants/merchants'
import { chatGoods, type Message } from './messages'
import type { Notice } from './notices'

const text = (words: string): Body => ({ type: 'text', content: { text: words } })

const picture = (icon: string): Body => ({
  type: 'img',
  content: { url: `/demo/goods/${icon}/1.svg`, w: 400, h: 400 },
})

export function seedMessages(world: World): Message[] {
  const { member, friend, merchant } = demo
  const owner = (shop: number) => merchantById(world, shop)!.owner
  const lines: (Pick<Message, 'from' | 'to' | 'message'> & { minutesAgo: number; read?: false })[] = [
    { from: member, to: owner(2), message: text('耳机已经收到了，低音很棒[强]'), minutesAgo: 3 * 1440 + 40 },
    {
      from: owner(2),
      to: member,
      message: text('感谢认可！戴得舒服记得给个好评哦[玫瑰]'),
      minutesAgo: 3 * 1440 + 38,
    },
    {
      from: member,
      to: merchant,
      message: { type: 'goods', content: chatGoods(world, 401)! },
      minutesAgo: 1440 + 62,
    },
    { from: member, to: merchant, message: text('掌柜的，这款适合送长辈吗？'), minutesAgo: 1440 + 61 },
    {
      from: merchant,
      to: member,
      message: text('适合的，汤色醇厚不苦涩，还配了礼盒'),
      minutesAgo: 1440 + 55,
    },
    { from: member, to: friend, message: text('周末去新开的面馆吗？用联盟券可以抵扣'), minutesAgo: 190 },
    { from: friend, to: member, message: text('好呀，我正好有两张券[呲牙]'), minutesAgo: 172 },
    {
      from: merchant,
      to: member,
      message: text('您好，您看的那款普洱今天到新货了'),
      minutesAgo: 95,
      read: false,
    },
    { from: friend, to: member, message: picture('steaming-bowl'), minutesAgo: 27, read: false },
    { from: friend, to: member, message: text('周六十一点半，店门口见'), minutesAgo: 26, read: false },
  ]
  return lines.map(({ minutesAgo, ...line }) => ({
    id: nextId(world),
    read: true,
    ...line,
    withdrawn: false,
    hidden: [],
    createtime: now(world) - minutesAgo * 60,
  }))
}

const notices: (Pick<Notice, 'kind' | 'title' | 'content' | 'read'> & { daysAgo: number })[] = [
  {
    kind: 'notice',
    title: '会员权益已生效',
    content: '数店SVIP的专属红包与消费券已放入您的账户。',
    daysAgo: 60,
    read: true,
  },
  {
    kind: 'order',
    title: '商品已签收',
    content: '您购买的云南古树普洱茶已签收，期待您的评价。',
    daysAgo: 35,
    read: true,
  },
  {
    kind: 'notice',
    title: '本周补贴已到账',
    content: '30.00元现金补贴已放入您的账户，可在钱包查看。',
    daysAgo: 4,
    read: false,
  },
  {
    kind: 'order',
    title: '包裹正在派送',
    content: '您购买的降噪蓝牙耳机正在派送，请保持电话畅通。',
    daysAgo: 1,
    read: false,
  },
]

export const seedNotices = (world: World): Notice[] =>
  notices.map(({ daysAgo, ...notice }) => ({
    id: nextId(world),
    user: demo.member,
    ...notice,
    createtime: now(world) - daysAgo * day,
  }))
