import type { World } from '..'
import type { Message as Body } from '../../../src/api/chat'
import { nextId, now, day } from '../clock'
import { demo } from '../people/demo'
import { shopById } from '../merchants/shops'
import { chatGoods, type Message } from './messages'
import type { Notice } from './notices'

const text = (words: string): Body => ({ type: 'text', content: { text: words } })

const picture = (icon: string): Body => ({
  type: 'img',
  content: { url: `/demo/goods/${icon}/1.svg`, w: 400, h: 400 },
})

export function seedMessages(world: World): Message[] {
  const { member, friend, merchant } = demo
  const owner = (shop: number) => shopById(world, shop)!.user_id
  const lines: [from: number, to: number, message: Body, minutesAgo: number, read?: false][] = [
    [member, owner(2), text('耳机已经收到了，低音很棒[强]'), 3 * 1440 + 40],
    [owner(2), member, text('感谢认可！戴得舒服记得给个好评哦[玫瑰]'), 3 * 1440 + 38],
    [member, merchant, { type: 'goods', content: chatGoods(world, 401)! }, 1440 + 62],
    [member, merchant, text('掌柜的，这款适合送长辈吗？'), 1440 + 61],
    [merchant, member, text('适合的，汤色醇厚不苦涩，还配了礼盒'), 1440 + 55],
    [member, friend, text('周末去新开的面馆吗？用联盟券可以抵扣'), 190],
    [friend, member, text('好呀，我正好有两张券[呲牙]'), 172],
    [merchant, member, text('您好，您看的那款普洱今天到新货了'), 95, false],
    [friend, member, picture('steaming-bowl'), 27, false],
    [friend, member, text('周六十一点半，店门口见'), 26, false],
  ]
  return lines.map(([from, to, message, minutesAgo, read = true]) => ({
    id: nextId(world),
    from,
    to,
    message,
    read,
    withdrawn: false,
    hidden: [],
    createtime: now(world) - minutesAgo * 60,
  }))
}

const notices: [Notice['kind'], title: string, content: string, daysAgo: number, read: boolean][] = [
  ['notice', '会员权益已生效', '数店SVIP的专属红包与消费券已放入您的账户。', 60, true],
  ['order', '商品已签收', '您购买的云南古树普洱茶已签收，期待您的评价。', 35, true],
  ['notice', '本周补贴已到账', '30.00元现金补贴已放入您的账户，可在钱包查看。', 4, false],
  ['order', '包裹正在派送', '您购买的降噪蓝牙耳机正在派送，请保持电话畅通。', 1, false],
]

export const seedNotices = (world: World): Notice[] =>
  notices.map(([kind, title, content, daysAgo, read]) => ({
    id: nextId(world),
    user: demo.member,
    kind,
    title,
    content,
    read,
    createtime: now(world) - daysAgo * day,
  }))
