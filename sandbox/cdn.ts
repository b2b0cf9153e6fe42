import type { IncomingMessage, ServerResponse } from 'node:http'
import { fileURLToPath } from 'node:url'
import { serveFile } from './files'
import { servePackage } from './packages'
import { picture } from './pictures'
import { serveUpload } from './uploads'

/**
 * Uploaded files, packages of the app, demo videos and demo pictures; a neutral picture for all else. A size asked for in the query needs no
 * heed.
 */
export async function serveCdn(request: IncomingMessage, response: ServerResponse) {
  const path = decodeURIComponent(new URL(request.url ?? '', 'http://sandbox').pathname.slice('/cdn'.length))
  if (path.startsWith('/upload/') && (await serveUpload(path.slice('/upload/'.length), request, response)))
    return
  if (path.startsWith('/demo/release/')) return servePackage(response)
  const [, video] = /^\/demo\/video\/([\w-]+)\.mp4$/.exec(path) ?? []
  if (video && (await serveFile(videoFile(video), 'video/mp4', request, response))) return
  response.writeHead(200, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'public, max-age=604800',
    'X-Content-Type-Options': 'nosniff',
    'Content-Security-Policy': "default-src 'none'",
  })
  response.end(picture(path.replace(/^(\/demo|\/assets\/addons\/corvex\/img)(?=\/)/, '')))
}

const videoFile = (name: string) => fileURLToPath(new URL(`videos/${name}.mp4`, import.meta.url))
