import { ref, shallowReactive, shallowRef, watch } from 'vue'
import type { ChatFrame, Message } from '@/api/chat'
import { listen } from '@/platform/events'
import { uploadFile } from '@/platform/files'
import { call, ok } from '@/platform/request'
import { storage } from '@/platform/storage'
import { wait } from '@/platform/wait'
import { chat, messagesKey, noteMessage, readChat, sendFrame, type Peer } from '@/store/chat'
import { userinfo } from '@/store/user'
import { isStored, merge, newestNumber, newLine, wordsOf, type Line } from './history'

/** After how many ms the history is asked whether a message has arrived. In the end it counts as failed. */
const patience = [500, 1500, 3000, 5000]

/** What the user and another say to each other, for as long as the calling component lives. */
export function useConversation(peer: Peer) {
  const me = userinfo()?.user_id
  const isMe = () => userinfo()?.user_id === me
  const cache = messagesKey(peer.user_id)
  let said = (storage.get<Line[]>(cache) ?? []).map(line => shallowReactive(line))
  for (const line of said) if (line.state) line.state = 'failed'
  /** What was said last time stands here until the server has answered. */
  const remembered = new Set(said.filter(line => !line.state))
  /** What is drawn of it. */
  const lines = shallowRef([...said])
  const loading = ref(false)
  /** There are older messages on the server. */
  const more = ref(true)
  let pageSize = 20

  /** Takes in a page of the history. */
  async function load(page: number) {
    const { code, data } = await call('POST /corvex/chat/history', { to_id: peer.user_id, page })
    if (code !== 1) return
    const others = said.filter(line => !remembered.has(line))
    remembered.clear()
    said = merge(others, data.data)
    draw()
    const isLast = data.current_page >= data.last_page
    if (!isLast) pageSize = data.data.length
    return { isLast, oldest: Math.min(...data.data.map(({ id }) => id)) }
  }

  /** Takes in what is new, until it meets what is known. */
  async function refresh() {
    const known = newestNumber(said)
    for (let page = 1; ; page++) {
      const part = await load(page)
      if (!part || part.isLast || part.oldest <= known || !known) return
    }
  }

  /** Takes in older messages. Where they begin follows from how many stand here. */
  async function older() {
    if (loading.value || !more.value) return
    loading.value = true
    const known = said.filter(line => !line.state && !remembered.has(line))
    const oldest = known.find(isStored)?.id ?? Infinity
    for (let page = Math.floor(known.length / pageSize) + 1; ; page++) {
      const part = await load(page)
      if (part) more.value = !part.isLast
      if (!part || part.isLast || part.oldest < oldest) break
    }
    loading.value = false
  }

  let drawing: ReturnType<typeof setTimeout> | undefined
  let drawn = 0
  function draw() {
    clearTimeout(drawing)
    drawing = undefined
    drawn = Date.now()
    lines.value = [...said]
  }

  function add(frame: ChatFrame, more?: Parameters<typeof newLine>[2]) {
    const line = newLine(frame, said.at(-1), more)
    said.push(line)
    return line
  }

  let last = { words: '', time: 0 }
  listen('onMessage', frame => {
    if (frame.form.id !== peer.user_id) return
    // The gateway may say things twice: the same words count once a second.
    const words = wordsOf(frame)
    const again = words === last.words && Date.now() - last.time <= 1000
    if (again && ['text', 'img', 'voice'].includes(frame.message.type)) return
    last = { words, time: Date.now() }
    add(frame)
    // However fast they come, ten times a second is as much as anybody sees.
    drawing ??= setTimeout(draw, Math.max(0, drawn + 100 - Date.now()))
  })

  /** Gives the file of a message an address that the other can reach. */
  async function upload(line: Line) {
    const url = line.file && (await uploadFile(line.file, { quiet: true }))
    if (!url) return
    const { content } = line.message
    line.message = { ...line.message, content: { ...content, url } } as Message
    line.file = undefined
  }

  async function deliver(line: Line) {
    if (line.file) await upload(line)
    if (line.file) return void (line.state = 'failed')
    const { id, type, to_id, form, message, createtime } = line
    let left = false
    for (const time of patience) {
      left ||= sendFrame({ id, type, to_id, form, message, createtime })
      await wait(time)
      if (!isMe()) return
      if (left) await refresh()
      if (isStored(line)) return
    }
    line.state = 'failed'
    remember()
  }

  function send(message: Message, file?: Blob) {
    const { user_id: id, nickname: name, avatar } = userinfo()!
    const frame: ChatFrame = {
      id: (said.at(-1)?.id ?? 0) + 1,
      type: 'chat',
      to_id: peer.user_id,
      form: { id, name, avatar },
      message,
      createtime: Math.floor(Date.now() / 1000),
    }
    noteMessage(frame, peer, 0)
    void deliver(add(frame, { state: 'sending', file }))
    draw()
  }

  /** It may have arrived without our having learnt of it. */
  async function sendAgain(line: Line) {
    line.state = 'sending'
    await refresh()
    if (!isStored(line)) await deliver(line)
  }

  /** Takes a message of the user's back. The server knows only those that have arrived. */
  async function remove(line: Line) {
    if (isStored(line) && !ok(await call('POST /corvex/chat/deleteMsg', { msg_id: line.id }))) return
    said = said.filter(other => other !== line)
    draw()
  }

  /** A message that hasn't left is never forgotten. */
  function remember() {
    const latest = said.filter(line => !line.file).slice(-20)
    if (latest.length > 1 || latest[0]?.state) storage.set(cache, latest)
    else storage.remove(cache)
  }

  watch(
    () => chat.isOnline,
    online => online && refresh(),
  )
  void older()

  /** The user looks away, perhaps for good: what was shown counts as read. */
  function leave() {
    if (!isMe()) return
    remember()
    void readChat(peer.user_id)
  }

  return { lines, loading, more, older, send, sendAgain, remove, leave }
}
