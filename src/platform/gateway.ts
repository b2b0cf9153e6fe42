import { ref } from 'vue'
import type { Frame } from '@/api/frames'
import { settings } from '@/settings'
import { parseJson } from './url'

export const isOnline = ref(false)

let socket: WebSocket | undefined
let retry: ReturnType<typeof setTimeout> | undefined

/** Opens the one connection, unless it is there. It comes back by itself 3 s after it broke, until it is closed. */
export function connect(receive: (frame: Frame) => void) {
  if (socket) return
  clearTimeout(retry)
  const connection = (socket = new WebSocket(settings.socketurl))
  connection.onopen = () => {
    isOnline.value = socket === connection
    sendFrame({ type: 'pong' })
  }
  connection.onmessage = event => {
    const frame = socket === connection && parseJson<Frame | null>(event.data)
    if (frame) receive(frame)
  }
  connection.onclose = () => {
    if (socket !== connection) return
    disconnect()
    retry = setTimeout(connect, 3000, receive)
  }
}

export function disconnect() {
  clearTimeout(retry)
  const connection = socket
  socket = undefined
  isOnline.value = false
  connection?.close()
}

/** Tells whether the frame has left: without an open connection it doesn't. */
export function sendFrame(frame: object) {
  if (socket?.readyState !== WebSocket.OPEN) return false
  socket.send(JSON.stringify(frame))
  return true
}
