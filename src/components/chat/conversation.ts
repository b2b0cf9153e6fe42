import { ref, shallowReactive, shallowRef, watch } from 'vue'
import { withdrawn, type ChatFrame, type Message } from '@/api/chat'
import { listen, type Events } from '@/platform/events'
import { uploadFile } from '@/platform/files'
import { renew } from '@/platform/gateway'
import { call, ok } from '@/platform/request'
import { storage } from '@/platform/storage'
import { wait } from '@/platform/wait'
import { messagesKey, noteMessage, readChat, sendFrame, type Peer } from '@/store/chat'
import { user, userinfo } from '@/store/user'
import { isStored, merge, newestNumber, newLine, unsent, wordsOf, type Line } from './history'
import { keepFiles, keptFiles } from './unsent'

/** How a conversation is held. */
export interface Way {
  type: ChatFrame['type']
  /** Where the other's words are heard. */
  event: { [Name in keyof Events]: Events[Name] extends ChatFrame ? Name : never }[keyof Events]
  /** Tells whether a message may have left. */
  send: (frame: ChatFrame) => boolean | Promise<boolean>
  /** Shows in the list of conversations what was said last. */
  note?: (frame: ChatFrame, peer: Peer) => void
  read: (user_id: number) => unknown
  /** Several people answer for the other side, and may take over from each other. */
  isShared?: boolean
  /** Takes a message back, where that is possible. */
  remove?: (id: number) => Promise<boolean>
}

const gateway: Way = {
  type: 'chat',
  event: 'onMessage',
  send: frame => sendFrame(frame),
  note: (frame, peer) => noteMessage(frame, peer, 0),
  read: readChat,
  remove: async msg_id => ok(await call('POST /corvex/chat/deleteMsg', { msg_id })),
}

/** How many ms a message may take altogether. Then it counts as failed. */
const patience = { words: 15_000, file: 60_000 }

/** They outlive their pages: what was said goes on its way, and what has failed waits for another try. */
const talks = new Map<number, ReturnType<typeof begin>>()
watch(
  () => user.id,
  () => talks.clear(),
)

/** What the user and another say to each other. */
export function useConversation(peer: Peer, way = gateway) {
  const talk = talks.get(peer.user_id) ?? begin(peer, way)
  talks.set(peer.user_id, talk)
  listen(way.event, talk.hear)
  // What was said before it came by no way.
  listen('greeted', talk.refresh)
  void talk.refresh()
  return talk
}

function begin(peer: Peer, way: Way) {
  const me = userinfo()?.user_id
  const isMe = () => userinfo()?.user_id === me
  const cache = messagesKey(peer.user_id)
  let said = (storage.get(cache) ?? []).map((line): Line => shallowReactive(line))
  for (const line of said) if (line.state) line.state = 'failed'
  /** What was said last time stands here until the server has answered. */
  let remembered = new Set(said.filter(line => !line.state))
  /** What is drawn of it. */
  const lines = shallowRef([...said])
  const loading = ref(false)
  /** There are older messages on the server. */
  const more = ref(true)
  let isKnown = false
  let pageSize = 20

  /**
   * Takes in the history from a page on, until it meets what is known. Where one page is missing none counts: nobody
   * would ask for it again.
   */
  async function load(page: number, known: number) {
    const records: ChatFrame[] = []
    for (; ; page++) {
      const { code, data } = await call('POST /corvex/chat/history', { to_id: peer.user_id, page })
      if (code !== 1 || !isMe()) return false
      records.push(...data.data)
      const isLast = data.current_page >= data.last_page
      if (isLast) more.value = false
      else pageSize = data.data.length
      if (isLast || Math.min(...data.data.map(({ id }) => id)) <= known) break
    }
    said = merge(
      said.filter(line => !remembered.has(line)),
      records,
    )
    remembered = new Set()
    isKnown = true
    if (said.at(-1)?.type === 'sys') noteLast()
    draw()
    return true
  }

  /** Takes in what is new. */
  async function refresh() {
    if (isKnown) return load(1, newestNumber(said) || Infinity)
    loading.value = true
    const isThere = await load(1, Infinity)
    loading.value = false
    return isThere
  }

  /** Takes in older messages. Where they begin follows from how many stand here. */
  async function older() {
    if (loading.value || !more.value) return
    if (!isKnown) return void refresh()
    loading.value = true
    const known = said.filter(line => !line.state)
    const oldest = known.find(isStored)?.id ?? Infinity
    await load(Math.floor(known.length / pageSize) + 1, oldest - 1)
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

  let last: { frame?: ChatFrame; words: string; time: number } = { words: '', time: 0 }
  function hear(frame: ChatFrame) {
    // Two pages may show the same conversation.
    if (frame === last.frame || frame.message.type === 'end') return
    if (way.isShared) peer.user_id = frame.form.id
    else if (frame.form.id !== peer.user_id) return
    // The gateway may say things twice: the same words count once a second.
    const words = wordsOf(frame)
    const again = words === last.words && Date.now() - last.time <= 1000
    if (again && ['text', 'img', 'voice'].includes(frame.message.type)) return
    last = { frame, words, time: Date.now() }
    said.push(newLine(frame, newestNumber(said)))
    // However fast they come, ten times a second is as much as anybody sees.
    drawing ??= setTimeout(draw, Math.max(0, drawn + 100 - Date.now()))
  }

  /** Gives the file of a message an address that the other can reach. */
  async function upload(line: Line) {
    const url = await uploadFile(line.file!, { quiet: true })
    // An earlier try may have been quicker.
    if (!url || !line.file) return
    const { content } = line.message
    line.message = { ...line.message, content: { ...(content as object), url } } as Message
    line.file = undefined
  }

  /**
   * Sends a message once, and looks into the history until it is there. What may have left before is looked for first,
   * and while the history can't tell, nothing is sent.
   */
  async function send(line: Line, isOver: () => boolean) {
    if (line.file) await upload(line)
    if (line.file) return
    const { id, type, to_id, form, message, createtime } = line
    let left = false
    for (let pause = 500; ; pause = Math.min(2 * pause, 3000)) {
      const isClear = (isKnown && line.since === unsent) || (await refresh())
      if (isStored(line) || isOver() || !isMe()) return
      if (isClear && !left) {
        if (line.since === unsent) line.since = newestNumber(said)
        remember()
        left = await way.send({ id, type, to_id, form, message, createtime })
      }
      await wait(pause)
    }
  }

  async function deliver(line: Line) {
    line.state = 'sending'
    let isOver = false
    await Promise.race([send(line, () => isOver), wait(line.file ? patience.file : patience.words)])
    isOver = true
    if (isStored(line) || !isMe()) return
    line.state = 'failed'
    remember()
    renew()
  }

  function say(message: Message, file?: Blob) {
    const { user_id: id, nickname: name, avatar } = userinfo()!
    const frame: ChatFrame = {
      id: (said.at(-1)?.id ?? 0) + 1,
      type: way.type,
      to_id: peer.user_id,
      form: { id, name, avatar },
      message,
      createtime: Math.floor(Date.now() / 1000),
    }
    way.note?.(frame, peer)
    const line = newLine(frame, unsent, { file })
    said.push(line)
    if (file) remember()
    void deliver(line)
    draw()
  }

  /** What was taken back isn't to be read in the list of conversations either. */
  function noteLast() {
    const last = said.at(-1)
    if (last?.type === 'sys')
      way.note?.({ ...last, message: { type: 'text', content: { text: withdrawn } } }, peer)
    else if (last) way.note?.(last, peer)
  }

  /** Takes a message of the user's back. The server knows only those that have arrived. */
  async function remove(line: Line) {
    if (isStored(line) && !(await way.remove?.(line.id))) return
    said = said.filter(other => other !== line)
    noteLast()
    draw()
  }

  /** A message that hasn't left is never forgotten. */
  function remember() {
    const kept = said.filter(line => !line.file)
    const latest = kept.filter((line, index) => line.state || index >= kept.length - 20)
    if (latest.length > 1 || latest[0]?.state) storage.set(cache, latest)
    else storage.remove(cache)
    keepFiles(peer.user_id, said)
  }

  /** The user looks away, perhaps for good: what was shown counts as read. */
  function leave() {
    if (!isMe()) return
    remember()
    void way.read(peer.user_id)
  }

  void keptFiles(peer.user_id).then(files => {
    if (!files.length || !isMe()) return
    said.push(...files)
    remember()
    draw()
  })

  return {
    lines,
    loading,
    more,
    hear,
    refresh,
    older,
    send: say,
    sendAgain: deliver,
    remove,
    removes: Boolean(way.remove),
    leave,
  }
}
