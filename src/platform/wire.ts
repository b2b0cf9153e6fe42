import type { Data, Endpoint, Envelope, Send } from '@/api'
import { servers } from '@/servers'
import { appKey, sign } from './signature'
import { randomId, storage, uuid } from './storage'
import { parseJson, withQuery, type Query } from './url'

// How questions go over the wire. The document asks some of them before the app is here, so that little else may be
// needed for it.

export type Method = 'GET' | 'POST'
export type Letter = [url: URL, init: Omit<RequestInit, 'headers'> & { headers: Record<string, string> }]

const key = appKey(servers.socketurl, servers.signSuffix)

export const tokenHeader = (): Record<string, string> => {
  const token = storage.get('corvex:user')?.token
  return token ? { token } : {}
}

/** Values as a query carries them; the signature is computed over the same texts. */
const wire = (data: object) =>
  Object.entries(data)
    .filter(([, value]) => value !== undefined)
    .map(
      ([name, value]) => [name, typeof value === 'object' ? JSON.stringify(value) : String(value)] as const,
    )

export function letter(url: URL, method: Method, data: object, headers: Record<string, string>): Letter {
  if (method === 'GET') {
    for (const [name, value] of wire(data)) url.searchParams.append(name, value)
    return [url, { method, headers }]
  }
  const body = JSON.stringify(data)
  return [url, { method, headers: { ...headers, 'Content-Type': 'application/json' }, body }]
}

export interface Manner {
  /** Asked without the login, the server doesn't take it for something that the user did. */
  anonymous?: boolean
  /** For a login that has ended here since. */
  token?: string
  /** Some questions that are posted carry their fields behind the "?", and have no body. */
  inPath?: boolean
  /** No page has asked: a guest who is refused stays where they are, and nobody hears of a lost answer. */
  background?: boolean
}

/** The address of a path on the platform's own server. */
export const serverUrl = (path: string) => servers.appurl.replace(/\/$/, '') + path

/** A question to the platform's own server. */
export function question<K extends Endpoint>(
  endpoint: K,
  fields: Send<K>,
  { anonymous, token, inPath }: Manner = {},
) {
  const [method, place] = endpoint.split(' ') as [Method, string]
  const [path, data] = inPath ? [withQuery(place, fields as Query), {}] : [place, fields as object]
  return letter(new URL(serverUrl(path)), method, data, {
    ...(!anonymous && (token ? { token } : tokenHeader())),
    uuid: uuid(),
    'App-Client': 'app-corvex',
    'Accept-Language': 'zh-CN,zh;q=0.9',
    Sign: sign(path, data, key),
  })
}

/**
 * Browsers send a POST again by themselves when the connection breaks before its answer has come. By this name, the
 * platform's own server knows what it has done already.
 */
export const named = (url: URL, init: Letter[1]): Letter[1] =>
  typeof init.body === 'string' && url.href.startsWith(new URL(serverUrl('/')).href)
    ? { ...init, headers: { ...init.headers, uuid: uuid(), 'Idempotency-Key': randomId() } }
    : init

export const timeout = 60_000

/** Under which an answer is kept for the next visit. */
export const answerKey = <K extends Endpoint>(endpoint: K, fields: Send<K>) =>
  `corvex:answer ${endpoint} ${JSON.stringify(fields)}` as const

/** Already read: a page that finds its answer here is drawn with it, not once without. */
type Ahead = Pick<Response, 'status' | 'json'> & Partial<Pick<Response, 'headers'>>

declare global {
  interface Window {
    /** Answers to what was asked before the app was here. */
    ahead?: Map<string, Promise<Ahead | undefined>>
  }
}

/** `use` has the answer at once: a slow phone is busy drawing, and each step that waits stands behind that. */
export function askAhead<K extends Endpoint>(endpoint: K, fields: Send<K>, use: (data: Data<K>) => void) {
  const [url, init] = question(endpoint, fields)

  function heed(body?: Partial<Envelope>) {
    // Whose answer it is may have signed out meanwhile.
    if (Number(body?.code) !== 1 || init.headers.token !== tokenHeader().token) return
    try {
      use(body!.data as Data<K>)
    } catch {
      // A part that the server has left out because it is empty has no pictures either.
    }
  }
  const answer = fetch(url, { ...named(url, init), signal: AbortSignal.timeout(timeout) })
    // Read at once: the signal would still break what the app fetches later.
    .then(async response => {
      const body = parseJson<Partial<Envelope>>(await response.text())
      heed(body)
      return { status: response.status, json: async () => body }
    })
    .catch(() => undefined)
  ;(window.ahead ??= new Map()).set(JSON.stringify([url, init]), answer)
}

/** Was that asked ahead, and not taken yet? */
export const isAhead = (letter: Letter) =>
  Boolean(window.ahead?.size && window.ahead.has(JSON.stringify(letter)))

/** The answer to a question that was asked ahead, once, if the same person asks it again. */
export function takeAnswer(url: URL, init: RequestInit) {
  if (!window.ahead?.size) return
  const name = JSON.stringify([url, init])
  const answer = window.ahead.get(name)
  window.ahead.delete(name)
  return answer
}
