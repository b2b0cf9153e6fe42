import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import type { ChatSession } from '@/api/chat'
import * as feedback from '@/platform/feedback'
import { complete } from '@/platform/complete'
import { listen } from '@/platform/events'
import { sendFrame } from '@/platform/gateway'
import { stack, type Page } from '@/platform/pages'
import * as request from '@/platform/request'
import * as sounds from '@/platform/sounds'
import { storage } from '@/platform/storage'
import {
  chat,
  closeSocket,
  connectSocket,
  deleteChat,
  getChats,
  greeted,
  logout,
  readAll,
  readChat,
} from './chat'
import { setNotices, statistics, zeroStatistics } from './statistics'
import { login, signOut, user } from './user'

class Gateway {
  static OPEN = 1
  static all: Gateway[] = []
  readyState = 0
  sent: string[] = []
  onopen?: () => void
  onmessage?: (event: { data: string }) => void
  onclose?: () => void
  constructor() {
    Gateway.all.push(this)
  }
  open() {
    this.readyState = 1
    this.onopen?.()
  }
  says = (frame: unknown) =>
    this.onmessage?.({ data: typeof frame === 'string' ? frame : JSON.stringify(frame) })
  send = (text: string) => this.sent.push(text)
  close() {
    this.readyState = 3
    this.onclose?.()
  }
}
vi.stubGlobal('WebSocket', Gateway)

const sound = vi.spyOn(sounds, 'playSound').mockReturnValue()
const vibration = vi.spyOn(sounds, 'vibrate').mockReturnValue(true)
const call = vi.spyOn(request, 'call')
const answer = (data: unknown, code = 1) =>
  call.mockResolvedValue({ code, data, status: 200, msg: '', told: true } as never)
const asked = (endpoint: string) => call.mock.calls.filter(([asked]) => asked === endpoint).length

const open = () => {
  connectSocket()
  const gateway = Gateway.all.at(-1)!
  gateway.open()
  return gateway
}

const row = (user_id: number, count: number) => ({ id: user_id, user_id, count }) as ChatSession
const message = (from: number, text: string) => ({
  type: 'chat',
  id: 1,
  to_id: 5,
  form: { id: from, name: '顾掌柜', avatar: '', shop_id: 70 + from },
  message: { type: 'text', content: { text } },
  createtime: 1000,
})

beforeEach(() => {
  vi.useFakeTimers()
  closeSocket()
  signOut()
  zeroStatistics()
  Gateway.all = []
  vi.clearAllMocks()
  answer([])
  chat.list = []
})

test('there is one connection and one attempt every three seconds, none once it is closed', () => {
  connectSocket()
  connectSocket()
  for (let attempt = 1; attempt <= 5; attempt++) {
    expect(Gateway.all).toHaveLength(attempt)
    Gateway.all.at(-1)!.close()
    vi.advanceTimersByTime(2999)
    expect(Gateway.all).toHaveLength(attempt)
    vi.advanceTimersByTime(1)
  }
  closeSocket()
  vi.advanceTimersByTime(60_000)
  expect(Gateway.all).toHaveLength(6)
})

test('a connection that does not open, falls silent or has lost its network is made anew', () => {
  connectSocket()
  vi.advanceTimersByTime(60_000)
  expect(Gateway.all).toHaveLength(2)
  const silent = Gateway.all[1]!
  silent.open()
  for (let ping = 1; ping <= 3; ping++) {
    vi.advanceTimersByTime(55_000)
    silent.says({ type: 'ping' })
  }
  expect(Gateway.all).toHaveLength(2)
  vi.advanceTimersByTime(60_000)
  expect([Gateway.all.length, silent.readyState, chat.isOnline]).toEqual([3, 3, false])
  Gateway.all[2]!.open()
  window.dispatchEvent(new Event('online'))
  expect(Gateway.all).toHaveLength(4)
  closeSocket()
  window.dispatchEvent(new Event('online'))
  expect(Gateway.all).toHaveLength(4)
})

test('pings are answered, and only an open connection sends', () => {
  connectSocket()
  expect(sendFrame({ type: 'x' })).toBe(false)
  const gateway = Gateway.all[0]!
  gateway.open()
  expect(chat.isOnline).toBe(true)
  gateway.says({ type: 'ping' })
  expect(gateway.sent).toEqual(['{"type":"pong"}', '{"type":"pong"}'])
  gateway.close()
  expect(chat.isOnline).toBe(false)
})

test('the connection is tied to the session, and again to the next one', async () => {
  answer('known-as')
  open().says({ type: 'init', client_id: 'c1' })
  await vi.waitFor(() => expect(storage.get('corvex:chat_client_id')).toBe('known-as'))
  login({ id: 5, token: 'T' } as never)
  await vi.waitFor(() => expect(asked('POST /corvex/chat/shake')).toBe(2))
})

test('no connection is made while the app is hidden, also for a login that is answered only then', async () => {
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  connectSocket()
  login({ id: 5, token: 'T' } as never)
  await nextTick()
  expect(Gateway.all).toHaveLength(0)
  hidden.mockRestore()
  connectSocket()
  expect(Gateway.all).toHaveLength(1)
})

test('the conversations are asked for once, with a slow greeting and without one', async () => {
  login({ id: 5, token: 'T' } as never)
  for (const greeting of [true, false]) {
    call.mockClear()
    const gateway = open()
    await vi.advanceTimersByTimeAsync(2000)
    if (greeting) gateway.says({ type: 'init', client_id: 'c1' })
    await vi.advanceTimersByTimeAsync(9000)
    expect(asked('GET /corvex/chat/lists')).toBe(1)
    closeSocket()
  }
})

test('a message reaches the pages, its conversation and the counters', () => {
  Object.assign(user, { voice: true, shock: false })
  const heard = vi.fn()
  const stop = listen('onMessage', heard)
  chat.list = [row(1, 0), row(2, 1)]
  setNotices({ chat: 1 })
  const gateway = open()
  for (const frame of ['nonsense', 'null', { type: 'toString' }, message(2, '到货了'), message(3, '您好')])
    gateway.says(frame)
  stop()
  chat.ischat.notice = false
  gateway.says(message(3, '在吗'))
  chat.ischat.notice = true

  expect(heard).toHaveBeenCalledTimes(2)
  expect(heard.mock.lastCall![0]).toMatchObject({ to_id: 5, message: { content: { text: '您好' } } })
  expect(chat.list).toMatchObject([
    { id: 73, user_id: 3, name: '顾掌柜', content: '在吗', count: 2 },
    { user_id: 1 },
    { user_id: 2, content: '到货了', count: 2 },
  ])
  expect(statistics).toMatchObject({ totalMess: 4, notice: { chat: 4 } })
  expect([sound.mock.calls.length, vibration.mock.calls.length]).toEqual([2, 0])
})

test('what is said counts as what it means, however the gateway writes it, and nobody hears themselves', async () => {
  login({ id: 5, user_id: 5, token: 'T' } as never)
  request.answers.mend = async () => complete
  const gateway = open()
  gateway.says({ type: 'init', client_id: 'c1' })
  await vi.waitFor(() => expect(asked('POST /corvex/chat/shake')).toBeTruthy())
  const heard = vi.fn()
  const stop = listen('onMessage', heard)
  for (const from of ['5', '3']) gateway.says({ ...message(0, '您好'), form: { id: from, shop_id: '73' } })
  stop()
  request.answers.mend = undefined
  expect(heard).toHaveBeenCalledOnce()
  expect(heard.mock.lastCall![0]).toMatchObject({ form: { id: 3, shop_id: 73, avatar: '' } })
  expect(chat.list).toMatchObject([{ id: 73, user_id: 3, count: 1 }])
})

test('notices of orders and of the platform count for themselves', () => {
  const gateway = open()
  gateway.says({ type: 'order' })
  gateway.says({ type: 'notice' })
  gateway.says({ type: 'notice' })
  expect(statistics).toMatchObject({ totalMess: 3, notice: { order: 1, notice: 2, chat: 0 } })
  expect(sound.mock.calls).toEqual([['order'], ['notice'], ['notice']])
})

test('what is said waits until the server knows who speaks, where it asks', async () => {
  for (const asks of [true, false]) {
    const gateway = open()
    const heard = vi.fn()
    void greeted().then(heard)
    if (asks) {
      call.mockResolvedValueOnce({ status: 0, msg: '', told: false })
      gateway.says({ type: 'init', client_id: 'c1' })
    }
    await vi.advanceTimersByTimeAsync(2900)
    expect(heard).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(200)
    expect(heard).toHaveBeenCalled()
    closeSocket()
  }
})

test('a list that was asked for before a message came does not undo its count', async () => {
  login({ id: 5, token: 'T' } as never)
  const gateway = open()
  answer([row(2, 0)])
  const asking = getChats()
  gateway.says(message(2, '在吗'))
  await asking
  expect([statistics.notice.chat, chat.isKnown]).toEqual([1, false])
  answer([row(2, 1)])
  await vi.advanceTimersByTimeAsync(1000)
  expect(chat.isKnown).toBe(true)
  expect(chat.list).toEqual([row(2, 1)])
  expect(statistics.notice.chat).toBe(1)
})

test('nor does it bring back what was read or deleted', async () => {
  login({ id: 5, token: 'T' } as never)
  vi.spyOn(feedback, 'ask').mockResolvedValueOnce(true)
  for (const act of [() => readChat(1), () => deleteChat(chat.list[0]!), readAll]) {
    chat.list = [row(1, 0)]
    answer([row(1, 2)])
    const asking = getChats()
    await act()
    await asking
    expect(chat.list).not.toContainEqual(row(1, 2))
  }
})

test('lists that overtake each other don’t ask for ever', async () => {
  login({ id: 5, token: 'T' } as never)
  await nextTick()
  answer([row(2, 0)])
  await Promise.all([getChats(), getChats()])
  await vi.advanceTimersByTimeAsync(3000)
  expect([chat.list, asked('GET /corvex/chat/lists')]).toEqual([[row(2, 0)], 2])
})

test('reading and deleting take the counts along, whatever the server says', async () => {
  chat.list = [row(1, 2), row(2, 3), row(3, 4)]
  setNotices({ chat: 9, order: 1 })
  answer(null, 0)
  await readChat(1)
  await deleteChat(chat.list[1]!)
  expect(chat.list).toEqual([row(1, 0), row(3, 4)])
  expect(statistics).toMatchObject({ totalMess: 5, notice: { chat: 4, order: 1 } })

  const asks = vi.spyOn(feedback, 'ask').mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  await readAll()
  expect(statistics.totalMess).toBe(5)
  await readAll()
  expect(statistics.totalMess).toBe(0)
  expect(chat.list[1]!.count).toBe(0)
  expect(asks).toHaveBeenCalledTimes(2)
})

test('a logout leaves nothing of the user, nor on the pages below, and the server hears of it', async () => {
  login({ id: 5, token: 'T' } as never)
  await nextTick()
  user.voice = false
  setNotices({ chat: 2 })
  chat.list = [row(1, 2)]
  // Conversations of earlier starts are no longer on the list.
  storage.set('crvxchat:message_9', [])
  const below = { view: {}, hooks: { unload: new Set() } } as unknown as Page
  stack.push(below, { layers: new Set(), window: {} } as unknown as Page)
  call.mockResolvedValueOnce({ status: 0, msg: '', told: false })
  logout()
  await nextTick()
  stack.splice(0)
  expect(below.view).toBeUndefined()
  expect([user.isLogin, user.voice, statistics.totalMess, chat.list]).toEqual([false, true, 0, []])
  for (const key of ['userinfo', 'token', 'crvxchat:message_9'] as const)
    expect(storage.get(key)).toBeUndefined()

  answer(null)
  window.dispatchEvent(new Event('online'))
  await vi.advanceTimersByTimeAsync(100_000)
  const told = call.mock.calls.filter(([endpoint]) => endpoint === 'GET /corvex/user/logout')
  expect(told).toEqual(Array(2).fill(['GET /corvex/user/logout', {}, { token: 'T', background: true }]))
})
