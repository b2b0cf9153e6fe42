import type { Seeds } from '..'
import { seedGroupMessages, seedMessages, seedNotices } from './demo'
import type { GroupMessage } from './groupMessages'
import type { Message } from './messages'
import type { Notice } from './notices'

export interface ChatRecords {
  messages: Message[]
  notices: Notice[]
  groupMessages: GroupMessage[]
}

export const chat: Seeds<ChatRecords> = {
  messages: seedMessages,
  notices: seedNotices,
  groupMessages: seedGroupMessages,
}
