/*
 * Serves the sandbox's control pages and runs its deeds, gathered from one object per subject.
 * They are spread into a single object, so a name has to be unique across all of them: a later one
 * would silently replace an earlier one. A GET only shows something, while any other method runs
 * the deed named in the path.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { fileURLToPath } from 'node:url'
import { serveFile } from '../files'
import { jsonOf, reply } from '../http'
import { Outcome } from '../outcome'
import { fileOf, papers } from '../papers'
import type { World } from '../world'
import { billsDeeds } from './bills'
import { chatDeeds } from './chat'
import { counterDeeds, countersPage } from './counter'
import { findDeeds } from './find'
import { goodsDeeds } from './goods'
import { groupsDeeds } from './groups'
import { links } from './links'
import { liveDeeds } from './live'
import { moneyDeeds } from './money'
import { ordersDeeds } from './orders'
import { peopleDeeds } from './people'
import { refundsDeeds } from './refunds'
import { registrationsDeeds } from './registrations'
import { siteDeeds } from './site'
import { supportDeeds } from './support'
import { offersDeeds } from './offers'
import { walletDeeds } from './wallet'
import { worldDeeds } from './world'
import { controlsPage } from './page'

/** What no page of the app can do. Each is a form on /sandbox and a `POST /sandbox/<name>`. */
export const deeds = {
  ...peopleDeeds,
  ...ordersDeeds,
  ...billsDeeds,
  ...counterDeeds,
  ...findDeeds,
  ...goodsDeeds,
  ...groupsDeeds,
  ...liveDeeds,
  ...moneyDeeds,
  ...walletDeeds,
  ...chatDeeds,
  ...refundsDeeds,
  ...registrationsDeeds,
  ...siteDeeds,
  ...supportDeeds,
  ...offersDeeds,
  ...worldDeeds,
}

export async function serveControls(world: World, request: IncomingMessage, response: ServerResponse) {
  // /sandbox/papers/x gives the name 'papers' and the paper 'x'; parts that are absent become
  // empty strings.
  const [, , name = '', paper = ''] = new URL(request.url ?? '', 'http://sandbox').pathname.split('/')
  if (request.method === 'GET') {
    if (name === 'codes') return reply(response, 200, world.codes.toReversed())
    // Only a key of papers gets as far as a file path; with any other paper the request falls
    // through to the page of forms.
    if (name === 'papers' && Object.hasOwn(papers, paper))
      return void (await serveFile(fileURLToPath(fileOf(paper)), 'image/jpeg', request, response))
    response.writeHead(200, { 'Content-Type': 'text/html; charset=utf-8' })
    // The codes on the counters page carry this origin, so a phone that scans one reaches the host
    // under which the page was opened.
    const origin = `http://${request.headers.host}`
    response.end(name === 'counters' ? countersPage(world, origin) : controlsPage(deeds, links(world)))
    return
  }
  if (!Object.hasOwn(deeds, name)) return reply(response, 404, { msg: `没有这个操作：${name}` })
  const { fields, act } = deeds[name as keyof typeof deeds]
  try {
    // The deed isn't awaited, so it has to throw synchronously for the catch to turn its error
    // into a reply. Null stands in for a deed that returns nothing.
    reply(response, 200, act(world, { ...fields, ...(await jsonOf(request)) }) ?? null)
  } catch (error) {
    const { msg, status } = error instanceof Outcome ? error : { msg: String(error), status: 500 }
    reply(response, status === 200 ? 400 : status, { msg })
  }
}
