import type { Nothing } from '.'

/** A row of the conversation list. */
export interface ChatSession {
  id: number
  user_id: number
  name: string
  avatar: string
  content: string
  count: number
  createtime: number
  status?: number
}

export interface ChatApi {
  /** Ties a gateway connection to the session; what it answers is kept as the client id. */
  'POST /corvex/chat/shake': { send: { client_id: string }; data: string }
  'GET /corvex/chat/lists': { send: Nothing; data: ChatSession[] }
}
