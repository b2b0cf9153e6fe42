import type { Message } from '@/api/chat'
import { call, ok } from '@/platform/request'
import type { Way } from './conversation'
import { piecesOf } from './emotions'

/** Words name the faces among them. */
function spoken(message: Message): Message {
  if (message.type !== 'text') return message
  const iconArr = piecesOf(message.content.text).flatMap(({ icon }) => icon ?? [])
  return { ...message, type: iconArr.length ? 'emoj' : 'text', iconArr } as Message
}

const read = () => call('GET /corvex/chat/readService', {})

/** To the customer service: it is asked by request, and answers over the gateway. */
export const service: Way = {
  type: 'service',
  event: 'onService',
  async send(frame) {
    const reply = await call('POST /corvex/chat/service', { ...frame, message: spoken(frame.message) })
    if (reply.code === undefined) return 'lost'
    if (!ok(reply)) return 'refused'
    if (reply.data) void read()
    return 'left'
  },
  read,
  isShared: true,
}
