import { randomBytes } from 'node:crypto'
import type { Server } from 'node:http'
import { WebSocketServer } from 'ws'
import { type Connection, connectionsOf, sendFrame } from './connections'
import { frameHandlers } from './frames'
import { answering } from './ownUploads'
import type { World } from './world'
import { signedIn } from './world/people/sessions'
import type { Worlds } from './worlds'

/** Takes the sockets at /gateway and leaves all others, such as the one for hot reloading, alone. */
export function openGateway(server: Server, worlds: Worlds) {
  const gateway = new WebSocketServer({ noServer: true, maxPayload: 100_000 })
  server.on('upgrade', (request, socket, head) => {
    if (new URL(request.url ?? '', 'http://sandbox').pathname !== '/gateway') return
    gateway.handleUpgrade(request, socket, head, client => {
      const world = worlds.of(request)
      const connection: Connection = {
        id: randomBytes(10).toString('hex'),
        socket: client,
        token: '',
      }
      connectionsOf(world).add(connection)
      const heartbeat = setInterval(() => sendFrame(world, connection, { type: 'ping' }), 25_000)
      client.on('message', data => {
        answering(request, () => receive(world, connection, String(data)))
        worlds.changed(world)
      })
      client.on('error', () => client.terminate())
      client.on('close', () => {
        clearInterval(heartbeat)
        connectionsOf(world).delete(connection)
      })
      sendFrame(world, connection, { type: 'init', client_id: connection.id })
    })
  })
  server.on('close', () => gateway.close())
}

function receive(world: World, connection: Connection, text: string) {
  try {
    const frame = JSON.parse(text) as Record<string, unknown> | null
    const type = String(frame?.type)
    if (frame && Object.hasOwn(frameHandlers, type))
      frameHandlers[type]!({ world, connection, visitor: signedIn(world, connection.token) }, frame)
  } catch (error) {
    console.error('[sandbox] gateway', error)
  }
}
