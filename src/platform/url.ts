import type { Link } from '@/pages'

export type Query = Record<string, string | number | boolean | object | null | undefined>

/** The query text of values: each encoded, objects as JSON, missing ones left out. */
const queryText = (query: Query) =>
  Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(
      ([name, value]) =>
        `${name}=${encodeURIComponent(typeof value === 'object' ? JSON.stringify(value) : String(value))}`,
    )
    .join('&')

export function withQuery(url: Link, query?: Query): Link
export function withQuery(url: string, query?: Query): string
export function withQuery(url: string, query?: Query) {
  const text = query && queryText(query)
  return text ? `${url}${url.includes('?') ? '&' : '?'}${text}` : url
}

/** The whole address, if it is that of a web page. */
export function webAddress(text: string) {
  try {
    const url = new URL(text)
    return /^https?:$/.test(url.protocol) ? url.href : undefined
  } catch {
    return undefined
  }
}

/**
 * Is it this place or one below it? Only whole addresses can be compared: "https://host.evil.net" begins like
 * "https://host".
 */
export function liesAt(address: string, place: string) {
  // A site that the operator doesn't have.
  if (!place) return false
  const [{ origin, pathname }, at] = [new URL(address), new URL(place)]
  return origin === at.origin && `${pathname}/`.startsWith(at.pathname.replace(/\/*$/, '/'))
}

/** A text that is no valid encoding is taken as it stands. */
export const decode = (text: string) => {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** Names and values; `read` may take them as they stand. */
export const parseQuery = (text: string, read = decode): Partial<Record<string, string>> =>
  Object.fromEntries(
    text
      .split('&')
      .filter(Boolean)
      .map(pair => {
        const [name = '', value = ''] = pair.split(/=(.*)/s)
        return [read(name), read(value)]
      }),
  )

/** What stands behind the "?" of a link, not decoded. */
export const writtenQuery = (url: string) => parseQuery(url.split(/\?(.*)/s)[1] ?? '', text => text)

/** A record that came as text: in a query, in storage, over the gateway. A damaged one counts as none. */
export function parseJson<T>(text = ''): T | undefined {
  try {
    return JSON.parse(text) as T
  } catch {
    return undefined
  }
}

/** A list of records that came as text. What is none is left out. */
export function parseList<T extends object>(text?: string): T[] {
  const list = parseJson<unknown>(text)
  return Array.isArray(list) ? list.filter(row => row && typeof row === 'object') : []
}
