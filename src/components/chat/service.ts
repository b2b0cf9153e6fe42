import type { Message } from '@/api/chat'
import { call, ok } from '@/platform/request'
import { wait } from '@/platform/wait'
import type { Way } from './conversation'
import { piecesOf } from './emotions'

/** Words name the faces among them. */
function spoken(message: Message): Message {
  if (message.type !== 'text') return message
  const iconArr = piecesOf(message.content.text).flatMap(({ icon }) => icon ?? [])
  return { ...message, type: iconArr.length ? 'emoj' : 'text', iconArr } as Message
}

const read = () => call('GET /corvex/chat/readService', {})

/** Requests may overtake each other: what was said first is heard first, unless that takes long. */
let before: Promise<unknown> = Promise.resolve()

/** To the customer service: it is asked by request, and answers over the gateway. */
export const service: Way = {
  type: 'service',
  event: 'onService',
  async send(frame) {
    const asked = Promise.race([before, wait(3000)]).then(() =>
      call('POST /corvex/chat/service', { ...frame, message: spoken(frame.message) }),
    )
    before = asked
    const reply = await asked
    if (reply.code === undefined) return false
    if (ok(reply) && reply.data) void read()
    return true
  },
  read,
  isShared: true,
}
