import { AsyncLocalStorage } from 'node:async_hooks'
import type { IncomingMessage } from 'node:http'

/** Where whoever is being answered reaches this server, and with it the storage for what people upload. */
const reached = new AsyncLocalStorage<string>()

export const originOf = ({ headers }: IncomingMessage) => headers.origin ?? `http://${headers.host}`

/** Meanwhile `isUpload` knows which addresses are its own. */
export const answering = <T>(request: IncomingMessage, act: () => T) => reached.run(originOf(request), act)

const endings = { image: ['jpg', 'png', 'webp', 'gif'], audio: ['mp3', 'm4a', 'weba', 'ogg', 'wav'] }

/**
 * Only what lies on the own storage is passed on. A picture from anywhere else would tell its owner who looks at it, and
 * when.
 */
export function isUpload(address: unknown, kind: keyof typeof endings) {
  if (typeof address !== 'string') return false
  const [, origin, ending = ''] = /^(https?:\/\/[^/]+)\/cdn\/upload\/[0-9a-f]{32}\.(\w+)$/.exec(address) ?? []
  return endings[kind].includes(ending) && origin === (reached.getStore() ?? origin)
}
