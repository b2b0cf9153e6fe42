import type { IncomingMessage, OutgoingHttpHeaders, ServerResponse } from 'node:http'
import { gzipSync } from 'node:zlib'
import { refuse } from './outcome'

/** Hears the sender out, also where that is too much: whoever is cut off takes it for a lost network, and tries again. */
export async function bodyOf(request: IncomingMessage, limit: number) {
  const chunks: Buffer[] = []
  let size = 0
  for await (const chunk of request as AsyncIterable<Buffer>)
    if ((size += chunk.length) <= limit) chunks.push(chunk)
  return size > limit ? refuse('内容太大，请精简后再试', 0, null, 413) : Buffer.concat(chunks)
}

/** The object that was sent as JSON. */
export async function jsonOf(request: IncomingMessage): Promise<Record<string, unknown>> {
  const text = (await bodyOf(request, 100_000)).toString()
  let value: unknown
  try {
    value = text ? JSON.parse(text) : {}
  } catch {
    value = undefined
  }
  if (typeof value !== 'object' || value === null || Array.isArray(value))
    refuse('参数格式不正确', 0, null, 400)
  return value as Record<string, unknown>
}

/** Texts go out packed, as any server would send them. */
export function sendText(
  response: ServerResponse,
  status: number,
  text: string,
  headers: OutgoingHttpHeaders,
) {
  const packs = text.length > 1000 && /\bgzip\b/.test(String(response.req.headers['accept-encoding']))
  response.writeHead(status, { ...headers, ...(packs && { 'Content-Encoding': 'gzip' }) })
  response.end(packs ? gzipSync(text) : text)
}

export const reply = (response: ServerResponse, status: number, body: unknown) =>
  sendText(response, status, JSON.stringify(body), {
    'Content-Type': 'application/json; charset=utf-8',
    'Cache-Control': 'no-store',
  })

export const cookie = (request: IncomingMessage, name: string) =>
  request.headers.cookie
    ?.split(/;\s*/)
    .find(pair => pair.startsWith(`${name}=`))
    ?.slice(name.length + 1)

/** How pages of the sandbox begin. Phones that are set to dark would darken them otherwise. */
export const pageHead = (title: string) => `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<meta name="color-scheme" content="only light">
<title>${title}</title>`
