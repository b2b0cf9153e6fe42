import type { Message } from '@/api/chat'
import { uploadFile } from '@/platform/files'
import { renew } from '@/platform/gateway'
import { wait } from '@/platform/wait'
import type { Way } from './conversation'
import { isStored, newestNumber, unsent, type Line } from './history'
import type { Lines } from './lines'
import type { Past } from './past'

/** How many ms a message may take altogether until it counts as failed, and hold up the next one at most. */
const patience = { words: 15_000, file: 60_000 }
const turn = { words: 10_000, file: 5000 }

/** Gives the file of a message an address that the other can reach. */
async function upload(line: Line) {
  const url = await uploadFile(line.file!, { quiet: true })
  // An earlier try may have been quicker.
  if (!url || !line.file) return
  const { content } = line.message
  line.message = { ...line.message, content: { ...(content as object), url } } as Message
  line.file = undefined
}

/** Sends the messages of a conversation. What it returns does it for one of them, again where it has failed. */
export function openDelivery(way: Way, lines: Lines, past: Past, isMe: () => boolean) {
  /** Wait until the last words and the last file have left, or won't. A file may fail long before the words ahead of it. */
  const last = { words: async () => {}, file: async () => {} }

  /**
   * Sends a message once, and looks into the history until it is there. What may have left before is looked for first,
   * and while the history can't tell, nothing is sent.
   */
  async function send(line: Line, before: () => Promise<unknown>, leaves: () => void, isOver: () => boolean) {
    if (line.file) await upload(line)
    if (line.file) return
    // What people say is heard in its order, also after a dropout, and words behind a picture. But these don't wait long
    // for a slow one.
    await before()
    const { id, type, to_id, form, message, createtime } = line
    let left = false
    for (let pause = 500; ; pause = Math.min(2 * pause, 3000)) {
      if (!left) await way.ready?.()
      const isClear = (past.isKnown() && line.since === unsent) || (await past.refresh())
      if (isStored(line) || isOver() || !isMe()) return
      if (isClear && !left) {
        if (line.since === unsent) line.since = newestNumber(lines.all)
        lines.keep()
        const fate = await way.send({ id, type, to_id, form, message, createtime })
        if (fate === 'refused') return
        left = fate === 'left'
        if (left) leaves()
      }
      await wait(pause)
    }
  }

  return async (line: Line) => {
    line.state = 'sending'
    const kind = line.file ? 'file' : 'words'
    const { words, file } = last
    const before = () => Promise.all([words(), file()])
    let leaves = () => {}
    const left = new Promise<void>(resolve => (leaves = resolve))
    last[kind] = () => Promise.race([left, wait(turn[kind])])
    let isOver = false
    const end = wait(patience[kind]).then(() => (isOver = true))
    await Promise.race([send(line, before, leaves, () => isOver), end])
    leaves()
    if (!isMe()) return
    if (isStored(line)) return lines.keep()
    line.state = 'failed'
    lines.keep()
    if (isOver) renew()
  }
}
