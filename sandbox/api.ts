/*
 * Turns a request into a JSON reply. settle does what the servers here have in common: it plays
 * the faults that are switched on, sets the date and sends the outcome, whatever function it is
 * given for the answer. For the API that function is answer, which finds the asker, checks the
 * signature, looks up the handler and runs it on the merged input. Refusals travel as thrown
 * Outcomes: outcomeOf catches those of a handler, and settle those from the steps before it, so
 * both end as ordinary replies.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { setTimeout as wait } from 'node:timers/promises'
import type { Endpoint } from '../src/api'
import { mostEntries } from '../src/api/common'
import { answers } from './answers'
import { jsonOf, reply } from './http'
import { Outcome, refuse } from './outcome'
import type { Question } from './question'
import { answering } from './ownUploads'
import { isOpen, isSigned, type Settings } from './signed'
import { filled, inTexts, nextOverride, switchesOf } from './switches'
import { filePaths, takeFile } from './uploads'
import type { World } from './world'
import { answerOnce } from './world/answered'
import { beside } from './world/beside'
import { now } from './world/clock'
import { merchantOf } from './world/merchants/merchants'
import { signedIn } from './world/people/sessions'

/** Answers a request below /api: signature, session, answer. */
export const answerApi = (
  world: World,
  settings: Settings,
  request: IncomingMessage,
  response: ServerResponse,
) => settle(world, request, response, (path, url) => answer(world, settings, request, path, url))

/** Sends what a server of ours answers to a path, or what is to go wrong on purpose. */
export async function settle(
  world: World,
  request: IncomingMessage,
  response: ServerResponse,
  answer: (path: string, url: URL) => Promise<Outcome>,
) {
  const url = new URL(request.url ?? '', 'http://sandbox')
  // Cuts off the first segment: "/api/corvex/pay/details" becomes "/corvex/pay/details".
  const path = url.pathname.replace(/^\/[^/]*/, '')
  const { failing, leavesOut, writesTexts } = switchesOf(world)
  // The clock of the world counts in seconds and may differ from the real one; a header set here
  // takes the place of the date that Node would send.
  response.setHeader('Date', new Date(now(world) * 1000).toUTCString())
  // Both faults leave before the handler runs, so the world stays as it was.
  if (failing === 'drop') return void request.destroy()
  if (failing === 'error') return reply(response, 500, { code: 0, msg: '服务器开小差了', data: null })
  const override = nextOverride(world, path)
  if (override) await wait(override.delay)
  // An override with a status or a code stands in for the handler, which then doesn't run. With
  // null for both, it only delays or breaks the answer, and the handler does its work.
  const { status, code, msg, data, more } =
    override && (override.status ?? override.code) !== null
      ? new Outcome(override.code ?? 0, override.msg, null, override.status ?? 200)
      : await answer(path, url).catch(explain)
  // Comes after the handler: what the request changed stays changed, though its sender sees only a
  // broken connection.
  if (override?.breaks) return void request.socket.resetAndDestroy()
  const sent = leavesOut ? (filled(data) ?? null) : data
  // The extra fields come last and win over those of the same name; the cashier adds its status
  // and message this way.
  reply(response, status, { code, msg, data: writesTexts && code === 1 ? inTexts(sent) : sent, ...more })
}

/**
 * Lets a refusal through as it is. Any other error is logged in full, and the sender learns only
 * that something failed.
 */
function explain(error: unknown) {
  if (error instanceof Outcome) return error
  console.error('[sandbox]', error)
  return new Outcome(0, '服务器内部错误', null, 500)
}

async function answer(
  world: World,
  settings: Settings,
  request: IncomingMessage,
  path: string,
  { search, searchParams }: URL,
): Promise<Outcome> {
  const asker = askerOf(world, String(request.headers.token ?? ''))
  // Has to come before jsonOf, since the body of a request can be read only once and takeFile
  // needs it unread.
  if (filePaths.includes(path)) return takeFile(world, path, request, asker.me)

  const body = request.method === 'GET' ? undefined : await jsonOf(request)
  if (!isOpen(path) && !isSigned(settings, request, path, search, body)) refuse('签名不正确', 0, null, 403)
  const { act, id } = answerAt(request.method!, path)
  if (switchesOf(world).writesTexts && /\/(token\/check|chat\/shake)$/.test(path)) asker.me()
  // Later sources win: an id in the query replaces the one at the end of the path, and the body
  // replaces both.
  const send = { ...(id && { id }), ...Object.fromEntries(searchParams), ...body }
  if (isEndless(send)) refuse('内容太多，请精简后再试')
  const question = {
    ...asker,
    world,
    send,
    origin: `http://${request.headers.host}`,
    network: request.socket.remoteAddress ?? '',
    browser: browserOf(request),
    once: () => refuseTwice(world, JSON.stringify([asker.visitor?.id, path, send])),
  } as Question
  // Only wrapped here, not run, so that doneOnce can leave it out when the request has been
  // answered before.
  const done = () => outcomeOf(() => answering(request, () => act(question)))
  return body ? doneOnce(world, request, [path, search, body], done) : done()
}

/**
 * A visitor may be missing. The login is demanded only when a handler calls me(), and myShop()
 * goes through it, so a missing login is told before a missing shop.
 */
function askerOf(world: World, token: string) {
  const visitor = signedIn(world, token)
  const me = () => visitor ?? refuse('请先登录', 401, null, 401)
  const myShop = () => merchantOf(world, me().id) ?? refuse('您还没有数店')
  return { token, visitor, me, myShop }
}

/** What answers at a path, which the number of a merchant may end. */
function answerAt(method: string, path: string) {
  // "/corvex/goods/12" gives the family "/corvex/goods/", with its last slash, and the id "12".
  // Without a number at the end, the family is the whole path and the id undefined.
  const [, family = path, id] = /^(.*\/)(\d+)$/.exec(path) ?? []
  const endpoint = `${method} ${family}`
  if (!Object.hasOwn(answers, endpoint)) refuse('API 接口不存在', 0, null, 404)
  return { act: answers[endpoint as Endpoint] as (question: Question) => unknown, id }
}

function browserOf({ headers }: IncomingMessage): Question['browser'] {
  const agent = String(headers['user-agent'])
  if (/MicroMessenger/i.test(agent)) return 'weixin'
  if (/AlipayClient/i.test(agent)) return 'alipay'
}

/**
 * Makes a returned Outcome of a refusal, so a refused request can be kept and repeated by
 * answerOnce too. The handler has to be synchronous: a promise would become the data, and its
 * failure wouldn't be caught here.
 */
function outcomeOf(act: () => unknown) {
  try {
    const result = act()
    return result instanceof Outcome ? result : new Outcome(1, '', result ?? null)
  } catch (error) {
    return explain(error)
  }
}

/** What a browser sends again by itself comes by the same name, and is answered the same. */
function doneOnce(world: World, { headers }: IncomingMessage, asked: unknown[], act: () => Outcome) {
  // The name alone doesn't decide: asker, path, query and body belong to the key, so the same name
  // with another body runs anew. Before a login, the uuid tells who asks.
  const name = headers['idempotency-key']
  const asker = headers.token || headers.uuid
  return name && asker ? answerOnce(world, [name, asker, ...asked], act) : act()
}

/**
 * Holds a longer text or list than any form sends: whoever is shown it would have to load it. A list may come where a text
 * belongs, so its letters count together; lists within lists without an end would take for ever to count.
 */
const isEndless = (value: unknown, depth = 0): boolean => {
  // Keys are measured as well as values, since flat() puts both in one list. The depth is tested
  // first and the joined text last, when the nesting is known to be limited. Three texts of 7000
  // letters in a list make 21,002 with their commas, which is too much.
  const parts = typeof value === 'object' ? Object.entries(value ?? {}) : []
  const isText = typeof value === 'string' || Array.isArray(value)
  return (
    depth > 10 ||
    parts.length > mostEntries ||
    parts.flat().some(part => isEndless(part, depth + 1)) ||
    (isText && String(value).length > 20_000)
  )
}

const submissions = beside(() => new Map<string, number>())

function refuseTwice(world: World, words: string) {
  const recent = submissions(world)
  // Forgets what is older than three seconds, by the real clock and not that of the world. A
  // repeat after two seconds is refused, and as the refusal throws before the time is set anew, it
  // doesn't prolong the wait.
  for (const [old, time] of recent) if (Date.now() - time > 3000) recent.delete(old)
  if (recent.has(words)) refuse('请勿重复提交')
  recent.set(words, Date.now())
}
