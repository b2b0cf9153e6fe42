import type { World } from '..'
import { deliver } from '../../connections'
import type { Counters } from '../statistics'
import { nextId, now } from '../clock'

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
