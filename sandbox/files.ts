import { createReadStream } from 'node:fs'
import { stat } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'

/** Serves a file, whole or the part that a player asks for; false when there is none. */
export async function serveFile(
  file: string,
  type: string,
  request: IncomingMessage,
  response: ServerResponse,
  caching = 'public, max-age=31536000, immutable',
) {
  const size = (await stat(file).catch(() => undefined))?.size
  if (!size) return false
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(request.headers.range ?? '') ?? []
  const start = Number(from ?? 0)
  const end = Math.min(Number(to || size - 1), size - 1)
  const part = from !== undefined && start <= end
  response.writeHead(part ? 206 : 200, {
    'Content-Type': type,
    'Content-Length': part ? end - start + 1 : size,
    ...(part && { 'Content-Range': `bytes ${start}-${end}/${size}` }),
    'Accept-Ranges': 'bytes',
    'Cache-Control': caching,
    'X-Content-Type-Options': 'nosniff',
    'Content-Security-Policy': "default-src 'none'",
  })
  createReadStream(file, part ? { start, end } : {}).pipe(response)
  return true
}
