// The browsers of WeChat and Alipay ask on a page of their own, and come back to the app's bare address with a code. Where
// people were stays on the phone meanwhile: the document leads back there, and `trail` to the pages below.
//
// WeChat lets the app use the phone only at the address that was loaded, which our server has to know: the bare one. So
// there the document loads itself anew whenever something stands behind it. It drops what WeChat adds to links that people
// share, and puts all else behind the "#", before what stands there: of two values with one name, pages read the last.

import { settings } from '@/settings'
import { environment, framed } from './environment'
import { leaveApp } from './outside'
import { settled } from './pages'
import { randomId, storage } from './storage'
import { withQuery } from './url'
import { wait } from './wait'

const { appid, alipayid } = settings

const browsers = {
  wechat: appid && {
    code: 'code',
    platform: 'h5_weixin',
    page: (redirect_uri: string, state: string) =>
      withQuery('https://open.weixin.qq.com/connect/oauth2/authorize', {
        appid,
        redirect_uri,
        response_type: 'code',
        scope: 'snsapi_base',
        state,
      }) + '#wechat_redirect',
  },
  alipay: alipayid && {
    code: 'auth_code',
    platform: 'h5_alipay',
    page: (redirect_uri: string, state: string) =>
      withQuery('https://openauth.alipay.com/oauth2/publicAppAuthorize.htm', {
        app_id: alipayid,
        scope: 'auth_base',
        redirect_uri,
        state,
      }),
  },
  phone: '' as const,
}

/** Some browsers refuse only to write. */
function keeps() {
  try {
    sessionStorage.setItem('corvex:kept', '')
    sessionStorage.removeItem('corvex:kept')
    return sessionStorage instanceof Storage
  } catch {
    return false
  }
}

/** Nobody is asked within a page of others, such as that of WeChat Pay. */
const found = framed ? '' : browsers[environment]
/** The browser could ask, but keeps nothing: whoever came back would be unknown, and have lost their place. */
export const isForgetful = Boolean(found) && !keeps()
const browser = isForgetful ? '' : found

/**
 * What a code is asked for: the login page, a page that offers the login itself, an account that is tied to the user, put in
 * the place of another, or named for payouts, or a payment.
 */
export type Purpose = 'login' | 'entrance' | 'tie' | 'change' | 'payouts' | 'payment'

/** What is kept while the browser asks. */
export interface Asked {
  state: string
  purpose: Purpose
  /** Who was signed in. */
  user?: number
  /** Where people were, with what the browser's history has kept of it. */
  address: string
  entry: unknown
  /** What stood in the address when the browser came back. */
  returned?: string
}

const visitor = () => storage.get('corvex:user')?.id

/** Can the browser itself say whose account it is? */
export const byBrowser = Boolean(browser)

function askedFor(purpose: Purpose) {
  const asked = storage.get('corvex:asked')
  return browser && asked?.purpose === purpose && asked.user === visitor() ? asked : undefined
}

/**
 * The code with which the browser has just come back. It counts once, for what it was asked for, for who was signed in then,
 * and only beside the state that went out with the question: a link may bring a stranger's code.
 */
export function returnedCode(purpose: Purpose) {
  const asked = askedFor(purpose)
  const given = new URLSearchParams(asked?.returned)
  return (browser && given.get('state') === asked?.state && given.get(browser.code)) || undefined
}

/** Whoever was asked and came back without a code has turned back there. */
export const hasTurnedBack = (purpose: Purpose) =>
  Boolean(askedFor(purpose)) && returnedCode(purpose) === undefined

/** The account that the browser came back with; without one it leaves to ask. */
export async function askBrowser(purpose: Purpose) {
  if (!browser) return
  const code = returnedCode(purpose)
  storage.remove('corvex:asked')
  const { platform, page } = browser
  if (code) return { platform, code, invite_code: storage.get('invite_code') ?? '' }
  await settled()
  const state = randomId()
  const { origin, pathname, href: address } = location
  storage.set('corvex:asked', { state, purpose, user: visitor(), address, entry: history.state })
  // Nobody turns back to a page that would only ask again. The rest of the address may open somebody's order.
  await leaveApp(page(origin + pathname, state), 'replace')
  // What waits for the account goes on waiting until the other page is there.
  await wait(5000)
}
