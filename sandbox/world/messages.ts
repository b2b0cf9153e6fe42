import type { World } from '.'
import { previewOf, type ChatFrame, type ChatSession, type Message as Body } from '../../src/api/chat'
import type { Counters } from './statistics'
import { nextId, now } from './clock'
import { demo, personById } from './people'

/** What one person wrote to another. */
export interface Message {
  id: number
  from: number
  to: number
  message: Body
  read: boolean
  withdrawn: boolean
  /** Who has taken it off their list. */
  hidden: number[]
  createtime: number
}

const unread = ({ to, read, withdrawn }: Message, user: number) => to === user && !read && !withdrawn

export const countMessages: Counters = (world, user) => ({
  notice: { chat: world.messages.filter(message => unread(message, user)).length },
})

export function writeMessage(world: World, from: number, to: number, message: Body) {
  const written: Message = {
    id: nextId(world),
    from,
    to,
    message,
    read: false,
    withdrawn: false,
    hidden: [],
    createtime: now(world),
  }
  world.messages.push(written)
  return written
}

/** What a person still sees of a conversation, or of all. */
const seenBy = (world: World, user: number, peer?: number) =>
  world.messages.filter(
    ({ from, to, hidden }) =>
      ((from === user && to === (peer ?? to)) || (to === user && from === (peer ?? from))) &&
      !hidden.includes(user),
  )

/** Marks what one person wrote read, or what everybody did. */
export function readMessages(world: World, user: number, peer?: number) {
  for (const message of seenBy(world, user, peer)) if (message.to === user) message.read = true
}

export function clearConversation(world: World, user: number, peer: number) {
  readMessages(world, user, peer)
  for (const message of seenBy(world, user, peer)) message.hidden.push(user)
}

const faceOf = (world: World, user: number) => {
  const { nickname: name = '', avatar = '' } = personById(world, user) ?? {}
  return { name, avatar }
}

/** A message as it goes over the wire. */
export const frameOf = (
  world: World,
  { id, from, to, message, createtime }: Message,
): ChatFrame & { type: 'chat' } => ({
  id,
  type: 'chat',
  to_id: to,
  form: { id: from, ...faceOf(world, from) },
  message,
  createtime,
})

/** One row for everyone with whom the person has exchanged messages, the latest first. */
export function conversations(world: World, user: number): ChatSession[] {
  const rows = new Map<number, ChatSession>()
  for (const message of seenBy(world, user)) {
    const peer = message.from === user ? message.to : message.from
    const count = (rows.get(peer)?.count ?? 0) + Number(unread(message, user))
    const content = previewOf(message.message)
    const { createtime } = message
    rows.set(peer, { id: peer, user_id: peer, ...faceOf(world, peer), content, count, createtime, status: 1 })
  }
  return [...rows.values()].sort((a, b) => b.createtime - a.createtime)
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
    withdrawn: false,
    hidden: [],
    createtime: now(world) - minutesAgo * 60,
  }))
