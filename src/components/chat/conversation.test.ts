import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, nextTick } from 'vue'
import type { ChatFrame } from '@/api/chat'
import { emit } from '@/platform/events'
import * as gateway from '@/platform/gateway'
import * as request from '@/platform/request'
import { storage } from '@/platform/storage'
import { wait } from '@/platform/wait'
import { login, signOut } from '@/store/user'
import { useConversation, type Way } from './conversation'
import { openLines } from './lines'
import { service } from './service'

const files = vi.hoisted(() => new Map<string, unknown>())
vi.mock('idb-keyval', () => ({
  get: async (key: string) => files.get(key),
  set: async (key: string, value: unknown) => files.set(key, value),
  del: async (key: string) => files.delete(key),
  keys: async () => [...files.keys()],
  delMany: async (keys: string[]) => keys.forEach(key => files.delete(key)),
}))

// Nothing here can draw.
vi.mock('@/platform/pictures', () => ({ fitPicture: async (file: Blob) => ({ file, w: 2, h: 1 }) }))

vi.mock('@/store/chat', async original => ({ ...(await original<object>()), greeted: async () => {} }))

const me = 1
const peer = { id: 4, user_id: 3, name: '山野茶铺', avatar: '' }

/** The server's side: what it keeps, and the pages that it hands out. */
let history: ChatFrame[]
/** How many more questions are answered. */
let answers: number
let hasPages: boolean
/** What becomes of the next messages to the customer service. */
let fates: ('late' | 'refused')[]
const arrive = (frame: Partial<ChatFrame>) =>
  history.unshift({ ...(frame as ChatFrame), id: (history[0]?.id ?? 100) + 1 })

const call = vi.spyOn(request, 'call').mockImplementation((async (
  endpoint: string,
  send: { page: number },
) => {
  if (answers-- <= 0) return { msg: '', status: 0, told: true }
  if (endpoint.endsWith('chat/service')) {
    const fate = fates.shift()
    if (fate === 'refused') return { code: 0, msg: '', status: 200, told: true }
    if (fate === 'late') await wait(2000)
  }
  if (endpoint.endsWith('chat/service')) arrive(send as never)
  const data = history.slice((send.page - 1) * 20, send.page * 20)
  const isHistory = endpoint.endsWith('history')
  if (isHistory && !hasPages) return { code: 1, data: { data: history } }
  return {
    code: 1,
    data: isHistory ? { data, current_page: send.page, last_page: Math.ceil(history.length / 20) } : [],
  }
}) as never)
vi.stubGlobal(
  'WebSocket',
  class {
    close() {}
  },
)
const leaves = vi.spyOn(gateway, 'sendFrame')

const text = (words: string) => ({ type: 'text' as const, content: { text: words } })
const from = (id: number, words: string) => ({
  type: 'chat' as const,
  id: 1,
  to_id: id === me ? peer.user_id : me,
  form: { id, name: '', avatar: '' },
  message: text(words),
  createtime: 0,
})

let close = () => {}
async function open(way?: Way) {
  let talk!: ReturnType<typeof useConversation>
  const app = createApp({ setup: () => ((talk = useConversation({ ...peer }, way)), () => null) })
  app.mount(document.createElement('div'))
  close = () => {
    talk.leave()
    app.unmount()
  }
  await vi.advanceTimersByTimeAsync(20)
  return talk
}
const shown = ({ lines }: Awaited<ReturnType<typeof open>>) =>
  lines.value.map(({ message, state }) =>
    [message.type === 'text' && message.content.text, state].filter(Boolean).join(' '),
  )

beforeEach(async () => {
  vi.useFakeTimers()
  signOut()
  await nextTick()
  localStorage.clear()
  login({ id: me, user_id: me, nickname: '林小满', token: 'T' } as never)
  history = []
  answers = Infinity
  hasPages = true
  fates = []
  leaves.mockReset()
})
afterEach(() => close())

test('a message leaves once, takes over its number when it arrives, and can be withdrawn', async () => {
  leaves.mockImplementation(frame => Boolean(setTimeout(arrive, 2000, frame)))
  const talk = await open()
  talk.send(text('在吗'))
  await vi.advanceTimersByTimeAsync(1900)
  expect(shown(talk)).toEqual(['在吗 sending'])
  await vi.advanceTimersByTimeAsync(3000)
  expect(shown(talk)).toEqual(['在吗'])
  expect(leaves).toHaveBeenCalledOnce()
  await talk.remove(talk.lines.value[0]!)
  expect(call).toHaveBeenLastCalledWith('POST /corvex/chat/deleteMsg', { msg_id: 101 })
  expect(shown(talk)).toEqual([])
})

test('what was said in another tab shows here as well', async () => {
  const talk = await open()
  arrive(from(me, '在吗'))
  dispatchEvent(new StorageEvent('storage', { key: `crvxchat:message_${peer.user_id}` }))
  await vi.advanceTimersByTimeAsync(20)
  expect(shown(talk)).toEqual(['在吗'])
})

test('a message that did not leave is marked, outlives the page and is sent once', async () => {
  leaves.mockReturnValue(false)
  let talk = await open()
  talk.send(text('在吗'))
  await vi.advanceTimersByTimeAsync(16_000)
  expect(shown(talk)).toEqual(['在吗 failed'])
  close()
  talk = await open()
  expect(shown(talk)).toEqual(['在吗 failed'])

  leaves.mockClear()
  leaves.mockImplementation(frame => (arrive(frame as ChatFrame), true))
  const again = talk.sendAgain(talk.lines.value[0]!)
  await vi.advanceTimersByTimeAsync(16_000)
  await again
  expect(shown(talk)).toEqual(['在吗'])
  expect(leaves).toHaveBeenCalledOnce()
})

test('what may have arrived is not sent again before the history has been asked', async () => {
  arrive(from(me, '在吗'))
  leaves.mockImplementation(frame => (arrive(frame as ChatFrame), true))
  const talk = await open()
  answers = 0
  talk.send(text('在吗'))
  await vi.advanceTimersByTimeAsync(16_000)
  expect(shown(talk)).toEqual(['在吗', '在吗 failed'])
  void talk.sendAgain(talk.lines.value[1]!)
  await vi.advanceTimersByTimeAsync(16_000)
  expect(shown(talk)).toEqual(['在吗', '在吗 failed'])
  answers = Infinity
  void talk.sendAgain(talk.lines.value[1]!)
  await vi.advanceTimersByTimeAsync(20)
  expect(shown(talk)).toEqual(['在吗', '在吗'])
  expect(leaves).toHaveBeenCalledOnce()
})

test('a picture that could not be sent is still there when the page is opened again', async () => {
  let talk = await open()
  answers = 0
  const picture = { type: 'img' as const, content: { url: 'blob:1', w: 2, h: 1 } }
  talk.send(picture, new File([], '票.png'))
  // The words behind it are kept as well.
  leaves.mockReturnValue(false)
  talk.send(text('请看'))
  expect(storage.get(`crvxchat:message_${peer.user_id}`)).toMatchObject([{ message: text('请看') }])
  close()
  await vi.advanceTimersByTimeAsync(1000)
  talk = await open()
  expect(talk.lines.value[0]).toMatchObject({ message: picture, state: 'failed' })
})

test('a message that the gateway says twice shows once', async () => {
  const talk = await open()
  const says = async (words: string, after: number, sender = peer.user_id) => {
    await vi.advanceTimersByTimeAsync(after)
    emit('onMessage', from(sender, words))
  }
  await says('您好', 0)
  await says('您好', 300)
  await says('您好', 1200)
  await says('在吗', 10)
  await says('您好', 10)
  await says('别家的', 10, 8)
  await vi.advanceTimersByTimeAsync(100)
  expect(shown(talk)).toEqual(['您好', '您好', '在吗', '您好'])
})

test('older pages follow, and what was missed without a connection is caught up', async () => {
  for (let count = 1; count <= 50; count++) arrive(from(peer.user_id, `${count}`))
  const talk = await open()
  expect(talk.lines.value).toHaveLength(20)
  await talk.older()
  for (let count = 51; count <= 95; count++) {
    arrive(from(peer.user_id, `${count}`))
    if (count < 55) emit('onMessage', from(peer.user_id, `${count}`))
  }
  // The connection comes, goes after the first page, and comes back.
  answers = 1
  for (let time = 0; time < 2; time++) {
    emit('greeted', {})
    await vi.advanceTimersByTimeAsync(20)
    answers = Infinity
  }
  expect(talk.lines.value).toHaveLength(85)
  await talk.older()
  await talk.older()
  expect(shown(talk)).toEqual(Array.from({ length: 95 }, (_, index) => `${index + 1}`))
  expect(talk.more.value).toBe(false)
})

test('a server that has one page to give and names no last one is not asked for ever', async () => {
  for (let count = 1; count <= 20; count++) arrive(from(peer.user_id, `${count}`))
  answers = 5
  hasPages = false
  const talk = await open()
  await talk.older()
  expect(talk.more.value).toBe(false)
  expect(answers).toBeGreaterThan(0)
  expect(talk.lines.value).toHaveLength(20)
})

test('the customer service is asked by request, and whoever answers is asked next', async () => {
  const talk = await open(service)
  talk.send(text('在吗[微笑]'))
  await vi.advanceTimersByTimeAsync(600)
  expect(history[0]).toMatchObject({ type: 'service', to_id: peer.user_id, message: { type: 'emoj' } })
  expect(history[0]!.message.iconArr).toHaveLength(1)

  emit('onService', { ...from(8, '我是小雅'), type: 'service' })
  emit('onService', { ...from(8, ''), type: 'service', message: { type: 'end', content: '服务已结束' } })
  talk.send(text('谢谢'))
  await vi.advanceTimersByTimeAsync(600)
  expect(talk.lines.value.map(({ state }) => state)).toEqual([undefined, undefined, undefined])
  expect(history[0]).toMatchObject({ to_id: 8, message: { type: 'text' } })
})

test('what is said is heard in its order, and what was refused is marked at once', async () => {
  const talk = await open(service)
  fates = ['late', 'refused']
  for (const words of ['好', '好', '在吗', '好']) talk.send(text(words))
  await vi.advanceTimersByTimeAsync(3000)
  expect(shown(talk)).toEqual(['好', '好 failed', '在吗', '好'])
  expect(history.map(({ message }) => message.content)).toEqual(
    ['好', '在吗', '好'].map(words => ({ text: words })),
  )
  // After a reload, the phone has kept it, and the server brings all others.
  const reloaded = openLines(peer.user_id)
  reloaded.take(history)
  expect(reloaded.all.filter(({ state }) => state)).toMatchObject([{ message: text('好'), state: 'failed' }])
})

test('what the history has told already isn’t heard once more', async () => {
  const talk = await open()
  arrive(from(peer.user_id, '到了吗'))
  await talk.refresh()
  emit('onMessage', from(peer.user_id, '到了吗'))
  await vi.advanceTimersByTimeAsync(100)
  expect(shown(talk)).toEqual(['到了吗'])
})
