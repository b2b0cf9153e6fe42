import type { Seeds } from '..'
import { seedMessages, seedNotices } from './demo'
import type { Message } from './messages'
import type { Notice } from './notices'

export interface ChatRecords {
  messages: Message[]
  notices: Notice[]
}

export const chat: Seeds<ChatRecords> = {
  messages: seedMessages,
  notices: seedNotices,
}
