import { reactive, watch } from 'vue'
import { previewOf, type ChatFrame, type ChatSession } from '@/api/chat'
import type { Frame } from '@/api/frames'
import { emit, listen } from '@/platform/events'
import { ask, toast } from '@/platform/feedback'
import { connect, disconnect, isOnline, sendFrame } from '@/platform/gateway'
import { renewPages } from '@/platform/pages'
import { answers, call, isLost, ok, type Complete, type Refused } from '@/platform/request'
import { playSound, vibrate } from '@/platform/sounds'
import { storage } from '@/platform/storage'
import { wait } from '@/platform/wait'
import { setNotices, statistics, sumOfCounters } from './statistics'
import { dropDrafts, endLogin, signOut, user, userinfo } from './user'

/** The gateway as the app sees it, and the conversations that it keeps up to date. */
export const chat = reactive({
  isOnline,
  list: [] as ChatSession[],
  /** What the server has said of the list: that it is whole, or why it can't be had. */
  isKnown: false,
  refusal: undefined as Refused | undefined,
  /** `notice` is off while a conversation is open: what is said there needs no sound. */
  ischat: { notice: true },
})

/** Opens the gateway, which is there only while the app is in the foreground. */
export function connectSocket() {
  if (document.hidden) return
  connect(receive)
  // The greeting of the gateway brings them sooner, should there be one.
  getChatsSoon(5000)
}

export function closeSocket() {
  clearTimeout(soon)
  disconnect()
}

// The connection is tied to who was signed in.
listen('loginLost', closeSocket)

const events = {
  service: 'onService',
  redis: 'getredis',
  _shop_warehouse: 'getShopWarehouse',
  live: 'onLiveMessage',
  gift: 'onLiveMessage',
} as const

function receive(frame: Frame) {
  // These are rows of the history, and servers write them in the same way.
  if (frame.type === 'chat' || frame.type === 'service')
    complete?.('POST /corvex/chat/history', { data: [frame] })
  if (frame.type === 'ping') sendFrame({ type: 'pong' })
  else if (frame.type === 'init') void shake((clientId = frame.client_id))
  else if (frame.type === 'chat') receiveMessage(frame)
  else if (frame.type === 'order' || frame.type === 'notice') {
    setNotices({ [frame.type]: statistics.notice[frame.type] + 1 })
    notice(frame.type)
  } else if (Object.hasOwn(events, frame.type)) emit(events[frame.type], frame as never)
}

let clientId: string | undefined
let isGreeted = false
let greeting: ReturnType<typeof setTimeout> | undefined
let complete: Complete | void

function greet() {
  isGreeted = true
  emit('greeted', {})
}

watch(
  isOnline,
  isOpen => {
    clientId = undefined
    isGreeted = false
    clearTimeout(greeting)
    // Some gateways may know by themselves who is there.
    if (isOpen) greeting = setTimeout(greet, 3000)
  },
  { flush: 'sync' },
)

/** Comes once the server knows who speaks here: what is said to others before that gets lost. In the order of the asking. */
export const greeted = () =>
  new Promise<void>(resolve => {
    if (isGreeted) return resolve()
    const stop = listen('greeted', () => {
      stop()
      resolve()
    })
  })

/** Ties the connection to whoever is signed in. What is said from then on comes by itself, and the rest is asked for. */
async function shake(client_id: string) {
  clearTimeout(soon)
  clearTimeout(greeting)
  isGreeted = false
  complete ??= await Promise.race([answers.mend?.(), wait(3000)])
  const reply = await call('POST /corvex/chat/shake', { client_id }, { background: true })
  if (clientId !== client_id) return
  // The connection stands, but nobody would ever hear anything over it.
  if (isLost(reply)) return void (greeting = setTimeout(shake, 3000, client_id))
  if (reply.code === 1) storage.set('corvex:chat_client_id', reply.data)
  greet()
  getChatsSoon()
}

watch(
  () => user.token,
  token => token && (clientId ? shake(clientId) : connectSocket()),
)

let changes = 0

// What was said to one person is nothing for the next.
watch(
  () => user.id,
  () => {
    changes++
    Object.assign(chat, { list: [], isKnown: false, refusal: undefined })
  },
)

function receiveMessage(frame: ChatFrame) {
  // Some gateways send people what they have said themselves.
  if (frame.form.id === userinfo()?.user_id) return
  changes++
  emit('onMessage', setChat(frame))
  const { id: user_id, shop_id, name, avatar } = frame.form
  const peer = shop_id ? { id: shop_id } : { id: user_id, status: 1 }
  noteMessage(frame, { ...peer, user_id, name, avatar }, 1)
  setNotices({ chat: statistics.notice.chat + 1 })
  if (chat.ischat.notice) notice('chat')
}

/** The message that listeners get: a record of their own. */
export const setChat = ({ type, id, to_id, form, message, createtime }: ChatFrame): ChatFrame => ({
  type,
  id,
  to_id,
  form,
  message,
  createtime,
})

/** Tells of something new as the user wants to be told. */
export function notice(kind: Parameters<typeof playSound>[0]) {
  if (user.voice) playSound(kind)
  if (user.shock) vibrate()
}

export type Peer = Omit<ChatSession, 'content' | 'count' | 'createtime'>

/** Shows a message in the conversation list, as so many unread ones. */
export function noteMessage({ message, createtime }: ChatFrame, peer: Peer, unread: 0 | 1) {
  const news = { content: previewOf(message), createtime }
  const row = chat.list.find(row => row.user_id === peer.user_id)
  if (row) Object.assign(row, news, { count: row.count + unread })
  else chat.list.unshift({ ...peer, ...news, count: unread })
}

let soon: ReturnType<typeof setTimeout> | undefined

function getChatsSoon(pause = 1000) {
  clearTimeout(soon)
  soon = setTimeout(getChats, pause)
}

export async function getChats() {
  if (!user.isLogin) return
  const before = changes
  chat.refusal = undefined
  const reply = await call('GET /corvex/chat/lists', {})
  if (reply.code !== 1) return void (chat.refusal = reply)
  // What came in between may be missing in the answer.
  if (changes !== before) return getChatsSoon()
  // Who has never talked to anybody may get no list at all.
  chat.list = reply.data ?? []
  chat.isKnown = true
  setNotices({ chat: sumOfCounters(...chat.list.map(({ count }) => count)) })
}

/** The server learns what has changed here. A list that it sends until then may not know of it yet. */
async function learnt<T>(told: Promise<T>) {
  changes++
  const reply = await told
  changes++
  return reply
}

function readRow(row?: ChatSession) {
  if (!row?.count) return
  setNotices({ chat: statistics.notice.chat - row.count })
  row.count = 0
}

/** The user has seen what this person wrote. */
export function readChat(id: number) {
  readRow(chat.list.find(row => row.user_id === id))
  return learnt(call('POST /corvex/chat/clear', { id }))
}

export const messagesKey = (user_id: number) => `crvxchat:message_${user_id}` as const

/** Whoever opens one of these again finds nothing of what was said before. */
export const deleted = new Set<number>()

export async function deleteChat(row: ChatSession) {
  const { user_id } = row
  readRow(row)
  deleted.add(user_id)
  storage.remove(messagesKey(user_id))
  chat.list = chat.list.filter(other => other !== row)
  const reply = await learnt(call('POST /corvex/chat/del', { id: user_id }))
  if (!isLost(reply)) return
  // The server may still be at it. What it never heard of comes back, and not without a word.
  await wait(1000)
  await getChats()
  if (chat.refusal || chat.list.some(other => other.user_id === user_id)) ok(reply)
}

/** Marks every conversation and every notice read, if the user means it. */
export async function readAll() {
  if (!(await ask({ content: '是否将全部数据标记已读状态？' }))) return
  for (const row of chat.list) row.count = 0
  setNotices({ chat: 0, order: 0, notice: 0 })
  if (ok(await learnt(call('POST /corvex/chat/read', {})))) toast('全部已读')
}

/** The login ends here at once. The server learns of it as soon as it can be reached. */
export function logout() {
  const { token } = user
  endLogin(token)
  signOut()
  dropDrafts()
  storage.remove('corvex:last')
  closeSocket()
  renewPages(() => false)
}
