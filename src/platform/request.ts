import type { Data, Endpoint, Envelope, Send } from '@/api'
import { settings } from '@/settings'
import { heedClock } from './clock'
import { emit } from './events'
import { toast } from './feedback'
import { openPage, topPage } from './pages'
import { storage } from './storage'
import { opener } from './trail'
import { withQuery } from './url'
import { wait } from './wait'
import {
  isAhead,
  letter,
  named,
  question,
  takeAnswer,
  timeout,
  tokenHeader,
  type Letter,
  type Manner,
  type Method,
} from './wire'

/** The answer to a call. It always comes: a failure is an answer too. Whether it was granted must be known to read it. */
export type Reply<T> = Granted<T> | Refused

interface Answer {
  msg: string
  /** The HTTP status, 0 when the server was not reached. */
  status: number
  /** The body as it came. */
  res?: unknown
  /** The user has been told already. */
  told: boolean
}

interface Granted<T> extends Answer {
  code: 1
  data: T
}

export interface Refused extends Answer {
  /**
   * 0 refused, 4 a human check first, 4001 another page first (`data.url`); others that no page tells apart. Nothing
   * when no envelope came.
   */
  code?: 0 | 2 | 3 | 4 | 5 | 200 | 4001
  /** What the server adds to its reasons. */
  data?: Record<string, unknown> | null
}

export async function call<K extends Endpoint>(
  endpoint: K,
  fields: Send<K>,
  manner?: Manner,
): Promise<Reply<Data<K>>> {
  const asked = question(endpoint, fields, manner)
  // The first drawing waits for no other file. Home minds by itself what may be missing.
  const mending = isAhead(asked) ? answers.completeAhead : answers.mend?.()
  const reply = (await ask(...asked, manner?.background)) as Reply<Data<K>>
  if (reply.code !== 1 || !mending) return reply
  let hangs = false
  const complete = await Promise.race([mending, wait(patience).then(() => void (hangs = true))])
  // One answer waits for what hangs, not every one.
  patience = hangs ? 0 : 3000
  if (!complete) return reply
  const data = complete(endpoint, reply.data) as Data<K> | undefined
  return data === undefined ? { ...reply, code: 0, msg: '暂无内容', data } : { ...reply, data }
}

/** For what makes answers whole, in ms. */
let patience = 3000

/** Works on the answer itself. There is nothing where a record was asked for that isn't there. */
export type Complete = (endpoint: string, data: unknown) => unknown

/** What makes answers whole, as their types tell them. The app names it as it starts. */
export const answers: { mend?: () => Promise<Complete | undefined>; completeAhead?: Complete } = {}

/** Was it granted? If not, the user is told why, once. */
export function ok<T>(reply: Reply<T>, duration?: number): reply is Granted<T> {
  if (reply.code === 1) return true
  if (!reply.told) tell(reply, { duration })
  return false
}

/**
 * An answer with only what is needed of it, or in another shape. A refusal stays as it is; some servers grant
 * nothing at all.
 */
export async function mapReply<T, U>(
  asked: Promise<Reply<T>>,
  read: (data: NonNullable<T>) => U,
): Promise<Reply<U>> {
  const reply = await asked
  return reply.code === 1 ? { ...reply, data: read(reply.data ?? ({} as NonNullable<T>)) } : reply
}

/** Turned away, as without a login. A server that breaks down may have done what it was asked for all the same. */
export const isTurnedAway = ({ status }: Reply<unknown>) => status >= 400 && status < 500

/** Nobody knows whether it was done. */
export const isLost = (reply: Reply<unknown>) => reply.code === undefined && !isTurnedAway(reply)

/** Asks a service by its own address. Only the platform's own servers learn who is signed in. */
export async function callUrl<T>(
  address: string,
  {
    method = 'GET',
    data = {},
    headers = {},
  }: { method?: Method; data?: object; headers?: Record<string, string> } = {},
) {
  const url = new URL(address)
  const reply = await ask(...letter(url, method, data, { ...headers, ...(isOwn(url) && tokenHeader()) }))
  return reply as Reply<T>
}

/** The code of an answer: only numbers and numeric texts are such. */
export const codeOf = (value: unknown) =>
  (typeof value === 'number' || (typeof value === 'string' && value.trim())) && Number.isFinite(Number(value))
    ? Number(value)
    : undefined

export const isOwn = (url: URL) => settings.ownServers.some(server => new URL(server).origin === url.origin)

async function ask(url: URL, init: Letter[1], background?: boolean) {
  const asker = topPage()
  const reply = await send(url, init)
  // Nobody waits for it, and what is asked again would be told again.
  if (background && isLost(reply)) return reply
  const { token } = tokenHeader()
  // Whose login it was is gone already, and who is here now has lost nothing. Or a guest has left the page that asked, if
  // one did.
  const late = init.headers.token !== token || (!token && (background || asker !== topPage()))
  return judge(reply, isOwn(url), late)
}

/** The last question got lost. */
let isAway = false

function noteReach(isReached: boolean) {
  const isBack = isAway && isReached
  isAway = !isReached
  if (isBack) emit('reached', {})
}

/** Takes a letter to any server. Nobody is told yet what came of it. */
export async function send(url: URL, init: Letter[1]): Promise<Reply<unknown>> {
  const patience = new AbortController()
  const end = setTimeout(() => patience.abort(), timeout)
  const asked = Date.now()
  try {
    const answer =
      (await takeAnswer(url, init)) ?? (await fetch(url, { ...named(url, init), signal: patience.signal }))
    if (isOwn(url)) heedClock(answer.headers?.get('Date'), asked)
    const res: unknown = await answer.json().catch(() => undefined)
    noteReach(true)
    const body = (typeof res === 'object' && res !== null ? res : {}) as Partial<Envelope>
    return {
      code: answer.status === 200 ? codeOf(body.code) : undefined,
      msg: typeof body.msg === 'string' ? body.msg : '',
      data: body.data,
      status: answer.status,
      res,
      told: false,
    } as Reply<unknown>
  } catch (error) {
    noteReach(false)
    if (settings.debug) console.warn('http-fail', url.pathname, error)
    return { msg: '', status: 0, told: false }
  } finally {
    clearTimeout(end)
  }
}

/** What the payments of live coins answer in place of a number, with the reason as `message`. */
export const notAllowed = 'NO_AUTH'

/** Refusals that the page itself looks at. Other services answer with a `status` instead of a code. */
const passes = ({ code, res }: Reply<unknown>) =>
  (res as { code?: unknown } | undefined)?.code === notAllowed ||
  [0, 1, 2, 200, 4001].includes(code ?? -1) ||
  [0, 1, 200].includes(codeOf((res as { status?: unknown } | undefined)?.status) ?? -1)

/** What the user is told whatever the page does, and the way back to the login that our own servers have ended. */
function judge(reply: Reply<unknown>, own: boolean, late: boolean) {
  const { status, code } = reply
  if (own && late && (status === 401 || status === 402)) {
    reply.told = true
  } else if (own && status === 401) {
    tell(reply, { icon: 'error' })
    loginAgain(1000)
  } else if (own && status === 402) {
    tell(reply, { duration: 5000 })
    loginAgain(2000)
  } else if (status === 404 || status === 4032) {
    reply.msg = 'API 接口不存在'
    tell(reply, { icon: status === 404 ? 'error' : undefined })
  } else if (status === 500) {
    // Only who waits for the answer is told, and not what broke.
    reply.msg = ''
  } else if (code === 4) {
    reply.told = true
  } else if (status && !(status === 200 && passes(reply))) {
    tell(reply, { icon: 'error' })
  }
  if (settings.debug && status && status !== 200) console.warn('request-fail', reply)
  return reply
}

/** Says why there is no answer, or what it was. */
export function tell(reply: Reply<unknown>, options: Parameters<typeof toast>[1]) {
  reply.told = true
  toast(reply.msg || (reply.status ? '服务器开小差了' : '网络不给力') + '，请稍后再试', options)
}

const login = 'pages/user/auth/phone'
let returning = false

/** The login leads back to the page that lost it. */
function loginAgain(delay: number) {
  if (returning || topPage()?.route === login) return
  returning = true
  const { token } = tokenHeader()
  const asker = topPage()
  setTimeout(() => {
    returning = false
    // Somebody has logged in meanwhile, or a guest has left the page that asked for it.
    if (tokenHeader().token !== token || (!token && asker && topPage() !== asker)) return
    const url = topPage()?.url
    // The login may have ended in another tab already.
    const id = storage.get('corvex:user')?.id ?? opener()
    storage.clear()
    emit('loginLost', {})
    if (topPage()?.route === login || topPage()?.signsIn) return
    if (url) storage.set('corvex:lost', { url, id })
    openPage(withQuery(`/${login}`, { url }))
  }, delay)
}
