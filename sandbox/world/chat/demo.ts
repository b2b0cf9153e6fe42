import type { World } from '..'
import type { Message as Body } from '../../../src/api/chat'
import { nextId, now, day } from '../clock'
import { demo } from '../people/demo'
import { merchantById } from '../merchants/merchants'
import type { GroupMessage } from './groupMessages'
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

const notices: (Pick<Notice, 'kind' | 'title' | 'content' | 'facts'> & { daysAgo: number })[] = [
  {
    kind: 'notice',
    title: '会员权益已生效',
    content: '<b>数店SVIP</b>的权益已经生效，每天领的红包是普通用户的4倍。',
    facts: { image: '/demo/goods/crown/0.svg', url: '/pages/article/details?id=31&title=数店SVIP权益' },
    daysAgo: 60,
  },
  {
    kind: 'notice',
    title: '新增消费合伙人通知',
    content: '',
    facts: { nickname: '陈大海' },
    daysAgo: 41,
  },
  {
    kind: 'notice',
    title: '分享红包补贴打款成功通知',
    content: '',
    facts: { money: '2.5', pay_text: '支付宝零钱', memo: '好友领取了您分享的红包' },
    daysAgo: 33,
  },
  {
    kind: 'notice',
    title: 'Dovena红包到账成功通知',
    content: '',
    facts: { money: '12.60', memo: '购物返红包' },
    daysAgo: 28,
  },
  {
    kind: 'notice',
    title: '加油补贴打款成功通知',
    content: '',
    facts: { money: '18.806', pay_text: '微信零钱', memo: '加油满200元补贴' },
    daysAgo: 9,
  },
  {
    kind: 'notice',
    title: '现金补贴发放通知',
    content: '',
    facts: { money: '30.00' },
    daysAgo: 4,
  },
]

/** What the member was told of their parcels: days ago, and the goods. */
const parcels: [title: string, words: (goods: string) => string, sku: number, daysAgo: number][] = [
  ['商品已签收', goods => `您购买的“${goods}”已签收，期待您的评价。`, 40103, 35],
  ['包裹正在派送', goods => `您购买的“${goods}”正在派送，请保持电话畅通。`, 101, 1],
]

export function seedNotices(world: World): Notice[] {
  const aboutParcels = parcels.map(([title, words, sku, daysAgo]) => {
    const order = world.orders.find(({ user, rows }) => user === demo.member && rows[0]?.sku_id === sku)!
    return { kind: 'order' as const, title, content: words(order.title), facts: { order: order.id }, daysAgo }
  })
  return [...notices, ...aboutParcels].map(({ daysAgo, ...notice }) => ({
    id: nextId(world),
    user: demo.member,
    ...notice,
    read: daysAgo > 7,
    createtime: now(world) - daysAgo * day,
  }))
}

/** The tea shop has promised too much once. */
export const seedGroupMessages = (world: World): GroupMessage[] => [
  {
    id: nextId(world),
    shop_id: 4,
    content: '全网最低价！今天到店，买一斤送十斤！',
    status: 2,
    createtime: now(world) - 12 * day,
  },
]
