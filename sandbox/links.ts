import type { IncomingMessage, ServerResponse } from 'node:http'
import type { LinksApi } from '../src/api/links'
import { settle } from './api'
import { jsonOf } from './http'
import { Outcome, refuse } from './outcome'
import type { World } from './world'

interface Question<K extends keyof LinksApi> {
  world: World
  send: LinksApi[K]['send']
  /** Where this server is reached, for whole addresses. */
  origin: string
}

/** Ways to be driven, in the order in which the service names them. */
const rides = ['coupons', 'taxi', 'saver', 'driver']

const answers: { [K in keyof LinksApi]: (question: Question<K>) => LinksApi[K]['data'] } = {
  'GET /api/didi/getActivityList': () => rides.map(activity => ({ activity })),
  'POST /api/didi/getLink': ({ send, origin }) =>
    rides.includes(send.activity)
      ? { data: { link: `${origin}/outside/${send.activity}` } }
      : refuse('活动已结束'),
}

/** Plays the service that makes links into other platforms: a second server, which asks for no signature. */
export const answerLinks = (world: World, request: IncomingMessage, response: ServerResponse) =>
  settle(world, request, response, async (path, { searchParams }) => {
    const endpoint = `${request.method} ${path}`
    if (!Object.hasOwn(answers, endpoint)) refuse('API 接口不存在', 0, null, 404)
    const act = answers[endpoint as keyof LinksApi] as (question: object) => unknown
    const body = request.method === 'GET' ? {} : await jsonOf(request)
    const send = { ...Object.fromEntries(searchParams), ...body }
    return new Outcome(1, '', act({ world, send, origin: `http://${request.headers.host}` }))
  })
