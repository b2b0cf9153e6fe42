import type { IncomingMessage } from 'node:http'
import { appKey, sign } from '../src/platform/signature'

export interface Settings {
  /** The gateway's address, where the app was given another than this server's own. */
  socketurl?: string
  signSuffix: string
}

/** Asked by whole address, without a signature. */
export const isOpen = (path: string) => /^\/(Captcha\/|merch_pay\/pay(ment(2|V5)|Active)$)/.test(path)

/** The app signs a query that stands in the path as a part of the path, and what it sends beside it as fields. */
export function isSigned(
  { socketurl, signSuffix }: Settings,
  { method, headers }: IncomingMessage,
  path: string,
  search: string,
  body?: object,
) {
  const pairs = search.slice(1).split('&').filter(Boolean)
  const gateways = socketurl
    ? [socketurl]
    : ['ws', 'wss'].map(scheme => `${scheme}://${headers.host}/gateway`)
  const inPath = method === 'GET' ? [0, ...pairs.map((_, index) => index + 1)] : [pairs.length]
  return inPath.some(count => {
    const written = count ? `?${pairs.slice(0, count).join('&')}` : ''
    const fields = body ?? Object.fromEntries(new URLSearchParams(pairs.slice(count).join('&')))
    return gateways.some(
      gateway => headers.sign === sign(path + written, fields, appKey(gateway, signSuffix)),
    )
  })
}
