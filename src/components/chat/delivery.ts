import type { Message } from '@/api/chat'
import { uploadFile } from '@/platform/files'
import { renew } from '@/platform/gateway'
import { wait } from '@/platform/wait'
import type { Way } from './conversation'
import { isStored, newestNumber, unsent, type Line } from './history'
import type { Lines } from './lines'
import type { Past } from './past'

/** How many ms a message may take altogether. Then it counts as failed. */
const patience = { words: 15_000, file: 60_000 }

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
  let files: Promise<unknown> = Promise.resolve()
  /** Pictures that are chosen together leave in their order, whichever is there first, unless one takes long. */
  function uploadInTurn(line: Line) {
    files = Promise.all([upload(line), Promise.race([files, wait(10_000)])])
    return files
  }

  /**
   * Sends a message once, and looks into the history until it is there. What may have left before is looked for first,
   * and while the history can't tell, nothing is sent.
   */
  async function send(line: Line, isOver: () => boolean) {
    if (line.file) await uploadInTurn(line)
    if (line.file) return
    const { id, type, to_id, form, message, createtime } = line
    let left = false
    for (let pause = 500; ; pause = Math.min(2 * pause, 3000)) {
      const isClear = (past.isKnown() && line.since === unsent) || (await past.refresh())
      if (isStored(line) || isOver() || !isMe()) return
      if (isClear && !left) {
        if (line.since === unsent) line.since = newestNumber(lines.all)
        lines.keep()
        left = await way.send({ id, type, to_id, form, message, createtime })
      }
      await wait(pause)
    }
  }

  return async (line: Line) => {
    line.state = 'sending'
    let isOver = false
    await Promise.race([send(line, () => isOver), wait(line.file ? patience.file : patience.words)])
    isOver = true
    if (!isMe()) return
    if (isStored(line)) return lines.keep()
    line.state = 'failed'
    lines.keep()
    renew()
  }
}
