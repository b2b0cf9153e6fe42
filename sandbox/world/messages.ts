import type { World } from '.'
import type { ChatSession } from '../../src/api/chat'
import type { Counters } from './statistics'
import { nextId, now } from './clock'
import { demo, personById } from './people'

/** What one person wrote to another. */
export interface Message {
  id: number
  from: number
  to: number
  message: { type: string; content: Record<string, unknown> }
  read: boolean
  createtime: number
}

const previews: Record<string, string> = { img: '[图片消息]', voice: '[语音消息]', goods: '[商品消息]' }

const preview = ({ type, content }: Message['message']) =>
  type === 'text' ? String(content.text) : (previews[type] ?? '[未知类型消息]')

const unread = (message: Message, user: number) => message.to === user && !message.read

export const countMessages: Counters = (world, user) => ({
  notice: { chat: world.messages.filter(message => unread(message, user)).length },
})

/** One row for everyone with whom the person has exchanged messages, the latest first. */
export function conversations(world: World, user: number): ChatSession[] {
  const latest = new Map<number, Message>()
  for (const message of world.messages) {
    if (message.from === user) latest.set(message.to, message)
    else if (message.to === user) latest.set(message.from, message)
  }
  return [...latest]
    .map(([id, { message, createtime }]) => {
      const peer = personById(world, id)
      return {
        id,
        user_id: id,
        name: peer?.nickname ?? '',
        avatar: peer?.avatar ?? '',
        content: preview(message),
        count: world.messages.filter(message => message.from === id && unread(message, user)).length,
        createtime,
        status: 1,
      }
    })
    .sort((a, b) => b.createtime - a.createtime)
}

const first: [from: number, to: number, text: string, minutesAgo: number, read: boolean][] = [
  [demo.member, demo.friend, '周末去新开的面馆吗？用联盟券可以抵扣', 190, true],
  [demo.friend, demo.member, '好呀，我正好有两张券', 172, true],
  [demo.friend, demo.member, '周六十一点半，店门口见', 26, false],
  [demo.merchant, demo.member, '您好，您看的那款普洱今天到新货了', 95, false],
]

export const seedMessages = (world: World): Message[] =>
  first.map(([from, to, text, minutesAgo, read]) => ({
    id: nextId(world),
    from,
    to,
    message: { type: 'text', content: { text } },
    read,
    createtime: now(world) - minutesAgo * 60,
  }))
