import type { World } from '.'
import { deliver } from '../connections'
import type { Counters } from './statistics'
import { day, nextId, now } from './clock'
import { demo } from './people'

/** A line in the message centre: about an order, or from the system. */
export interface Notice {
  id: number
  user: number
  kind: 'order' | 'notice'
  title: string
  content: string
  read: boolean
  createtime: number
}

/** Leaves a notice, and lets the phone ring if it is on. */
export function tell(world: World, user: number, kind: Notice['kind'], title: string, content: string) {
  world.notices.push({ id: nextId(world), user, kind, title, content, read: false, createtime: now(world) })
  deliver(world, user, { type: kind, title, content })
}

const unread = (world: World, user: number, kind: Notice['kind']) =>
  world.notices.filter(notice => notice.user === user && notice.kind === kind && !notice.read).length

export const countNotices: Counters = (world, user) => ({
  notice: { order: unread(world, user, 'order'), notice: unread(world, user, 'notice') },
})

export function readNotices(world: World, user: number) {
  for (const notice of world.notices) if (notice.user === user) notice.read = true
}

const first: [Notice['kind'], title: string, content: string, daysAgo: number, read: boolean][] = [
  ['notice', '会员权益已生效', '数店SVIP的专属红包与消费券已放入您的账户。', 60, true],
  ['order', '商品已签收', '您购买的云南古树普洱茶已签收，期待您的评价。', 35, true],
  ['notice', '本周补贴已到账', '30.00元现金补贴已放入您的账户，可在钱包查看。', 4, false],
  ['order', '包裹正在派送', '您购买的降噪蓝牙耳机正在派送，请保持电话畅通。', 1, false],
]

export const seedNotices = (world: World): Notice[] =>
  first.map(([kind, title, content, daysAgo, read]) => ({
    id: nextId(world),
    user: demo.member,
    kind,
    title,
    content,
    read,
    createtime: now(world) - daysAgo * day,
  }))
