import { ref } from 'vue'
import type { Frame } from '@/api/frames'
import { settings } from '@/settings'
import { parseJson } from './url'

export const isOnline = ref(false)

/** The longest silence. The gateway pings more often, and a connection that hasn't opened by then never will. */
const patience = 60_000

let socket: WebSocket | undefined
/** Missing while the app wants no connection. */
let hear: ((frame: Frame) => void) | undefined
let next: ReturnType<typeof setTimeout> | undefined

/** Opens the one connection, unless it is there. It comes back by itself 3 s after it broke, until it is closed. */
export function connect(receive: (frame: Frame) => void) {
  hear = receive
  if (socket) return
  const connection = (socket = new WebSocket(settings.socketurl))
  renewIn(patience)
  connection.onopen = () => {
    if (socket !== connection) return
    isOnline.value = true
    renewIn(patience)
    sendFrame({ type: 'pong' })
  }
  connection.onmessage = event => {
    if (socket !== connection) return
    renewIn(patience)
    const frame = parseJson<Frame | null>(event.data)
    if (frame) receive(frame)
  }
  connection.onclose = () => {
    if (socket !== connection) return
    drop()
    renewIn(3000)
  }
}

function drop() {
  const connection = socket
  socket = undefined
  isOnline.value = false
  connection?.close()
}

function renewIn(time: number) {
  clearTimeout(next)
  next = setTimeout(renew, time)
}

/** Connects afresh at once. Whoever waits in vain knows sooner than the connection itself that it is dead. */
export function renew() {
  if (!hear) return
  drop()
  connect(hear)
}
// A connection doesn't outlive the network that it was made in.
addEventListener('online', renew)

export function disconnect() {
  hear = undefined
  clearTimeout(next)
  drop()
}

/** Tells whether the frame has left: without an open connection it doesn't. */
export function sendFrame(frame: object) {
  if (socket?.readyState !== WebSocket.OPEN) return false
  socket.send(JSON.stringify(frame))
  return true
}
