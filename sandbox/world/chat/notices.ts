import type { World } from '..'
import type { Notice as Shown } from '../../../src/api/notice'
import type { OrderType } from '../../../src/api/pay'
import { escapeHtml } from '../../../src/ui/forms/paragraphs'
import { deliver } from '../../connections'
import { shopById } from '../merchants/shops'
import type { Counters } from '../statistics'
import { nextId, now, timeText } from '../clock'

/** What a notice tells besides its text. */
type Facts = Partial<Omit<Shown, 'id' | 'title' | 'content' | 'createtime' | 'modules_id'>> & {
  /** The number of the order that it is about. */ order?: number
}

/** A line in the message centre: about an order, or from the system. */
export interface Notice {
  id: number
  user: number
  kind: 'order' | 'notice'
  title: string
  content: string
  facts?: Facts
  read: boolean
  createtime: number
}

/** Leaves a notice, and lets the phone ring if it is on. `content` is HTML, but a plain text in one about an order. */
export function leaveNotice(world: World, notice: Omit<Notice, 'id' | 'read' | 'createtime'>) {
  world.notices.push({ id: nextId(world), ...notice, read: false, createtime: now(world) })
  const { user, kind: type, title, content } = notice
  deliver(world, user, { type, title, content })
}

/** Leaves a notice in plain words. They may name people and shops, who call themselves whatever they like. */
export const tell = (
  world: World,
  user: number,
  kind: Notice['kind'],
  title: string,
  words: string,
  facts?: Facts,
) =>
  leaveNotice(world, {
    ...{ user, kind, title, content: kind === 'notice' ? escapeHtml(words) : words },
    ...(facts && { facts }),
  })

const unread = (world: World, user: number, kind: Notice['kind']) =>
  world.notices.filter(notice => notice.user === user && notice.kind === kind && !notice.read).length

export const countNotices: Counters = (world, user) => ({
  notice: { order: unread(world, user, 'order'), notice: unread(world, user, 'notice') },
})

export function readNotices(world: World, user: number, kind?: Notice['kind']) {
  for (const notice of world.notices)
    if (notice.user === user && notice.kind === (kind ?? notice.kind)) notice.read = true
}

const orderPages: Partial<Record<OrderType, string>> = {
  goods: '/pages/user/order/details',
  groups: '/pages/apps/groups/order/details',
}

/** What a notice about an order takes from that. */
function orderFacts(world: World, id?: number) {
  const order = world.orders.find(order => order.id === id)
  const page = order && orderPages[order.type]
  return (
    page && {
      url: `${page}?id=${id}`,
      image: order.rows[0]!.image,
      come: shopById(world, order.shop_id)?.shopname,
    }
  )
}

export function shownNotice(world: World, { id, title, content, createtime, facts = {} }: Notice): Shown {
  const { order, ...told } = { ...orderFacts(world, facts.order), ...facts }
  return {
    id,
    title,
    content,
    createtime: timeText(createtime).slice(0, 16),
    modules_id: told.url ? id : 0,
    url: '',
    image: '',
    come: '',
    pay_text: '',
    nickname: '',
    money: '',
    memo: '',
    ...told,
  }
}
