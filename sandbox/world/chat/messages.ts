import type { World } from '..'
import {
  previewOf,
  withdrawn,
  type ChatFrame,
  type ChatGoods,
  type ChatSession,
  type Message as Body,
} from '../../../src/api/chat'
import { refuse } from '../../outcome'
import type { Counters } from '../statistics'
import { nextId, now } from '../clock'
import { cheapest, goodsById } from '../goods/goods'
import { personById, service } from '../people/people'
import { merchantOf, signOf } from '../merchants/merchants'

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

/** What is said with the customer service stands apart from all other conversations. */
const isService = ({ from, to }: Message) => from === service || to === service

export const countMessages: Counters = (world, user) => ({
  notice: { chat: world.messages.filter(message => unread(message, user) && !isService(message)).length },
})

/** What the customer service has written and the person hasn't read. */
export const countService = (world: World, user: number) =>
  world.messages.filter(message => unread(message, user) && isService(message)).length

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

/** A merchant speaks for the shop. */
function faceOf(world: World, user: number) {
  const merchant = merchantOf(world, user)
  const shop = merchant && signOf(world, merchant)
  const { nickname = '', avatar = '' } = personById(world, user) ?? {}
  return { name: shop?.shopname ?? nickname, avatar: shop?.avatar ?? avatar, shop_id: shop?.id }
}

/** A message as it goes over the wire. */
export function frameOf(world: World, written: Message) {
  const { id, from, to, message, createtime } = written
  const form = { id: from, ...faceOf(world, from) }
  return {
    id,
    type: isService(written) ? ('service' as const) : ('chat' as const),
    to_id: to,
    form,
    message: { ...message, send_type: form.shop_id ? 2 : 1 },
    createtime,
  }
}

/** Goods as a message shows them. */
export function chatGoods(world: World, id: number): ChatGoods | undefined {
  const goods = goodsById(world, id)
  if (!goods) return
  const { price } = cheapest(goods)
  return { id, title: goods.title, image: goods.images[0]!, price, min_price: price }
}

/** What a person sees of a conversation, the latest first. Of what the other took back only a line is left. */
export const historyOf = (world: World, user: number, peer: number): ChatFrame[] =>
  seenBy(world, user, peer)
    .toReversed()
    .map(message => ({
      ...frameOf(world, message),
      updatetime: message.createtime,
      ...(message.withdrawn && { type: 'sys', message: { type: 'text', content: { text: '' } } }),
    }))

export function withdraw(world: World, user: number, id: number) {
  const message = world.messages.find(message => message.id === id && message.from === user)
  if (!message) return refuse('只能删除自己发送的消息')
  message.withdrawn = true
  message.hidden.push(user)
}

/** One row for everyone with whom the person has exchanged messages, the latest first. */
export function conversations(world: World, user: number): ChatSession[] {
  const rows = new Map<number, ChatSession>()
  for (const message of seenBy(world, user)) {
    if (isService(message)) continue
    const peer = message.from === user ? message.to : message.from
    const count = (rows.get(peer)?.count ?? 0) + Number(unread(message, user))
    const content = message.withdrawn ? withdrawn : previewOf(message.message)
    const { shop_id, ...face } = faceOf(world, peer)
    const opens = shop_id ? { id: shop_id } : { id: peer, status: 1 }
    rows.set(peer, { ...opens, user_id: peer, ...face, content, count, createtime: message.createtime })
  }
  return [...rows.values()].sort((a, b) => b.createtime - a.createtime)
}
