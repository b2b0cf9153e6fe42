import { watch } from 'vue'
import { withdrawn, type ChatFrame, type Message } from '@/api/chat'
import { now } from '@/platform/clock'
import { listen, type Events } from '@/platform/events'
import { sendFrame } from '@/platform/gateway'
import { call, ok } from '@/platform/request'
import { deleted, greeted, messagesKey, noteMessage, readChat, type Peer } from '@/store/chat'
import { user, userinfo } from '@/store/user'
import { openDelivery } from './delivery'
import { isStored, newestNumber, newLine, unsent, wordsOf, type Line } from './history'
import { openLines } from './lines'
import { openPast } from './past'
import { keptFiles } from './unsent'

type Fate = 'left' | 'refused' | 'lost'

/** How a conversation is held. */
export interface Way {
  type: ChatFrame['type']
  /** Where the other's words are heard. */
  event: { [Name in keyof Events]: Events[Name] extends ChatFrame ? Name : never }[keyof Events]
  /** Comes once something can be sent. */
  ready?: () => Promise<unknown>
  /** Tells what became of a message, as far as it can: where it is `lost`, it may have arrived all the same. */
  send: (frame: ChatFrame) => Fate | Promise<Fate>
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
  ready: greeted,
  send: frame => (sendFrame(frame) ? 'left' : 'lost'),
  note: (frame, peer) => noteMessage(frame, peer, 0),
  read: readChat,
  remove: async msg_id => ok(await call('POST /corvex/chat/deleteMsg', { msg_id })),
}

/** They outlive their pages: what was said goes on its way, and what has failed waits for another try. */
const talks = new Map<number, ReturnType<typeof begin>>()
watch(
  () => user.id,
  () => talks.clear(),
)

// What was said in another tab comes by no way either, but leaves its trace in what is remembered.
addEventListener('storage', ({ key }) =>
  talks.forEach((talk, user_id) => key === messagesKey(user_id) && talk.refresh()),
)

/** What the user and another say to each other. */
export function useConversation(peer: Peer, way = gateway) {
  if (deleted.delete(peer.user_id)) talks.delete(peer.user_id)
  const talk = talks.get(peer.user_id) ?? begin(peer, way)
  talks.set(peer.user_id, talk)
  listen(way.event, talk.hear)
  // What was said before it came by no way.
  listen('greeted', talk.refresh)
  listen('reached', talk.refresh)
  void talk.refresh()
  return talk
}

function begin(peer: Peer, way: Way) {
  const me = userinfo()?.user_id
  const isMe = () => userinfo()?.user_id === me
  const { user_id } = peer
  const lines = openLines(user_id)
  const past = openPast(peer, lines, isMe, () => {
    if (lines.all.at(-1)?.type === 'sys') noteLast()
    lines.draw()
  })
  const deliver = openDelivery(way, lines, past, isMe)

  let last: { frame?: ChatFrame; words: string; time: number } = { words: '', time: 0 }
  function hear(frame: ChatFrame) {
    // Two pages may show the same conversation.
    if (frame === last.frame || frame.message.type === 'end') return
    if (way.isShared) peer.user_id = frame.form.id
    else if (frame.form.id !== peer.user_id) return
    // The gateway may say things twice: the same words count once a second.
    const words = wordsOf(frame)
    const again = words === last.words && performance.now() - last.time <= 1000
    if (again && ['text', 'img', 'voice'].includes(frame.message.type)) return
    // The history may have been quicker.
    const isSame = (line: Line) => line.createtime === frame.createtime && wordsOf(line) === words
    if (lines.all.some(line => isStored(line) && isSame(line))) return
    last = { frame, words, time: performance.now() }
    lines.add(newLine(frame, newestNumber(lines.all)))
    lines.drawSoon()
  }

  function send(message: Message, file?: Blob) {
    const { user_id: id, nickname: name, avatar } = userinfo()!
    const frame: ChatFrame = {
      id: (lines.all.at(-1)?.id ?? 0) + 1,
      type: way.type,
      to_id: peer.user_id,
      form: { id, name, avatar },
      message,
      createtime: Math.floor(now() / 1000),
    }
    way.note?.(frame, peer)
    const line = newLine(frame, unsent, { file })
    lines.add(line)
    void deliver(line)
    lines.keep()
    lines.draw()
  }

  /** What was taken back isn't to be read in the list of conversations either. */
  function noteLast() {
    const last = lines.all.at(-1)
    if (last?.type === 'sys')
      way.note?.({ ...last, message: { type: 'text', content: { text: withdrawn } } }, peer)
    else if (last) way.note?.(last, peer)
  }

  /** Takes a message of the user's back. The server knows only those that have arrived. */
  async function remove(line: Line) {
    if (isStored(line) && !(await way.remove?.(line.id))) return
    lines.drop(line)
    noteLast()
    lines.draw()
  }

  /** The user looks away, perhaps for good: what was shown counts as read. */
  function leave() {
    if (!isMe()) return
    lines.keep()
    void way.read(peer.user_id)
  }

  void keptFiles(user_id).then(files => {
    if (!files.length || !isMe()) return
    lines.add(...files)
    lines.keep()
    lines.draw()
  })

  return {
    lines: lines.drawn,
    loading: past.loading,
    more: past.more,
    refresh: past.refresh,
    older: past.older,
    hear,
    send,
    sendAgain: deliver,
    remove,
    removes: Boolean(way.remove),
    leave,
  }
}
