import type { ChatApi } from '../../src/api/chat'
import { tie } from '../connections'
import { clearConversation, conversations, readMessages } from '../world/messages'
import { readNotices } from '../world/notices'
import type { Answers } from '../question'

export const chatAnswers: Answers<ChatApi> = {
  'POST /corvex/chat/shake': ({ world, send, token }) => {
    tie(world, send.client_id, token)
    return send.client_id
  },
  'GET /corvex/chat/lists': ({ world, me }) => conversations(world, me().id),
  'POST /corvex/chat/del': ({ world, send, me }) => clearConversation(world, me().id, send.id),
  'POST /corvex/chat/clear': ({ world, send, me }) => readMessages(world, me().id, send.id),
  'POST /corvex/chat/read': ({ world, me }) => {
    readMessages(world, me().id)
    readNotices(world, me().id)
  },
}
