import type { ChatApi } from '../../src/api/chat'
import { tie } from '../connections'
import { conversations } from '../world/messages'
import type { Answers } from '../question'

export const chatAnswers: Answers<ChatApi> = {
  'POST /corvex/chat/shake': ({ world, send, token }) => {
    tie(world, send.client_id, token)
    return send.client_id
  },
  'GET /corvex/chat/lists': ({ world, me }) => conversations(world, me().id),
}
