import type { IncomingMessage, ServerResponse } from 'node:http'
import { picture } from './pictures'
import { serveUpload } from './uploads'

/** Uploaded files and demo pictures; a neutral picture for all else. A size asked for in the query needs no heed. */
export async function serveCdn(request: IncomingMessage, response: ServerResponse) {
  const path = new URL(request.url ?? '', 'http://sandbox').pathname.slice('/cdn'.length)
  if (path.startsWith('/upload/') && (await serveUpload(path.slice('/upload/'.length), request, response)))
    return
  response.writeHead(200, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'public, max-age=604800',
    'X-Content-Type-Options': 'nosniff',
    'Content-Security-Policy': "default-src 'none'",
  })
  response.end(picture(path.startsWith('/demo/') ? decodeURIComponent(path.slice('/demo'.length)) : ''))
}
