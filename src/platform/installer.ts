import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { del, get, set } from 'idb-keyval'
import type { UpdateRecord } from '@/api/common'
import { storage } from './storage'

// Packages of the app. They are large, so this part loads when there is one.

/** How far a download is: in percent, and in bytes. */
export interface Progress {
  progress: number
  totalBytesWritten: number
  totalBytesExpectedToWrite: number
}

/** How many ms may go by without anything of it. However slowly it comes otherwise, it comes. */
const patience = 60_000

/** Throws unless the whole package arrives. */
export async function download(url: string, tell: (progress: Progress) => void, signal?: AbortSignal) {
  const loading = new AbortController()
  const end = () => loading.abort()
  signal?.addEventListener('abort', end)
  let silence = setTimeout(end, patience)
  try {
    return await fetchPackage(url, loading.signal, progress => {
      clearTimeout(silence)
      silence = setTimeout(end, patience)
      tell(progress)
    })
  } finally {
    clearTimeout(silence)
    signal?.removeEventListener('abort', end)
  }
}

async function fetchPackage(url: string, signal: AbortSignal, tell: (progress: Progress) => void) {
  const answer = await fetch(url, { signal, cache: 'no-store' })
  if (answer.status !== 200) throw new Error(`HTTP ${answer.status}`)
  const total = Number(answer.headers.get('Content-Length'))
  let written = 0
  const counter = new TransformStream<Uint8Array, Uint8Array>({
    transform(part, onward) {
      written += part.length
      tell({
        progress: total && Math.round((written / total) * 100),
        totalBytesWritten: written,
        totalBytesExpectedToWrite: total,
      })
      onward.enqueue(part)
    },
  })
  return new Response(answer.body!.pipeThrough(counter)).blob()
}

/** Packages that wait to be installed outlive a restart. */
export const keepPackage = (path: string, file: Blob) => set(path, file)
export const keptPackage = (path: string) => get<Blob>(path)
export const dropPackage = (path: string) => del(path)

/**
 * A browser has no installer, and gets the new build by loading it. This stands in for one: it takes only a package that
 * is what the server has announced, and notes the build as the one that runs from the next start.
 */
export async function install(
  file: Blob | undefined,
  { versionCode, size, sha256: digest }: Pick<UpdateRecord, 'versionCode' | 'size' | 'sha256'>,
) {
  if (!file) throw new Error('安装包不存在')
  if (size && size !== file.size) throw new Error('安装包不完整')
  if (digest && digest !== bytesToHex(sha256(new Uint8Array(await file.arrayBuffer()))))
    throw new Error('安装包已损坏')
  storage.set('corvex:build', Number(versionCode))
}
