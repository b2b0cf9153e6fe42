import { reactive, shallowRef } from 'vue'
import type { ChatSession } from '@/api/chat'
import { call } from '@/platform/request'
import { storage } from '@/platform/storage'
import { settings } from '@/settings'
import { setNotices, zeroStatistics } from './statistics'
import { signOut, user } from './user'

/** The app's one gateway connection and what came over it. */
export const chat = reactive({ isOnline: false, list: [] as ChatSession[] })

const socket = shallowRef<WebSocket>()
let retry: ReturnType<typeof setTimeout> | undefined

/** One connection at a time; it comes back by itself 3 s after it broke, until the app is hidden. */
export function connectSocket() {
  closeSocket()
  const connection = new WebSocket(settings.socketurl)
  socket.value = connection
  connection.onopen = () => {
    chat.isOnline = true
    connection.send('{"type":"pong"}')
  }
  connection.onmessage = event => void receive(JSON.parse(event.data))
  connection.onclose = () => {
    if (socket.value !== connection) return
    chat.isOnline = false
    retry = setTimeout(connectSocket, 3000)
  }
}

export function closeSocket() {
  clearTimeout(retry)
  const connection = socket.value
  socket.value = undefined
  chat.isOnline = false
  connection?.close()
}

export const sendFrame = (frame: object) => socket.value?.send(JSON.stringify(frame))

async function receive(frame: { type: string; client_id?: string }) {
  if (frame.type === 'ping') return sendFrame({ type: 'pong' })
  if (frame.type !== 'init' || !frame.client_id) return
  const { code, data } = await call('POST /corvex/chat/shake', { client_id: frame.client_id })
  if (code === 1) storage.set('corvex:chat_client_id', data)
}

export async function getChats() {
  if (!user.isLogin) return
  const { code, data } = await call('GET /corvex/chat/lists', {})
  if (code !== 1) return
  chat.list = data
  setNotices({ chat: data.reduce((sum, row) => sum + row.count, 0) })
}

/** The login ends here at once; the server learns of it with the old token. */
export function logout() {
  const told = call('GET /corvex/user/logout', {})
  storage.remove(...chat.list.map(row => `crvxchat:message_${row.user_id}`))
  chat.list = []
  signOut()
  zeroStatistics()
  closeSocket()
  return told
}
