// The browsers of WeChat and Alipay ask on a page of their own, and come back to this one with a code in its address.
// WeChat lets the app use the phone only at the address that was loaded, which our server has to know: the bare one. So
// the document loads itself anew there. It keeps the code, drops what WeChat adds to links that people share, and puts all
// else behind the "#", before what stands there: of two values with one name, pages read the last.

import { settings } from '@/settings'
import { environment } from './environment'
import { leaveApp } from './leave'
import { randomId, storage } from './storage'
import { withQuery } from './url'

const { appid, alipayid } = settings

const browsers = {
  wechat: appid && {
    code: 'code',
    account: { platform: 'h5_weixin' },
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
    account: { platform: 'h5_alipay' },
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

const browser = browsers[environment]
const key = 'corvex:state'
const kept = 'corvex:returned'

/** Can the browser itself say whose account it is? */
export const byBrowser = Boolean(browser)

/**
 * The code with which the browser has just come back. It counts once, and only beside the state that it was asked for with:
 * a link may bring a stranger's code on the other side of the "#". What the browser adds stands last.
 */
export function returnedCode() {
  const state = sessionStorage.getItem(key)
  if (!browser || !state) return
  return (location.href + (sessionStorage.getItem(kept) ?? ''))
    .split(/[?#]/)
    .map(stretch => new URLSearchParams(stretch))
    .find(given => given.getAll('state').at(-1) === state)
    ?.getAll(browser.code)
    .at(-1)
}

/** Whoever was asked and came back without a code has turned back there. */
export const hasTurnedBack = () =>
  Boolean(browser && sessionStorage.getItem(key)) && returnedCode() === undefined

/** The account that the browser came back with; without one it leaves to ask. */
export async function askBrowser() {
  if (!browser) return
  const code = returnedCode()
  sessionStorage.removeItem(key)
  sessionStorage.removeItem(kept)
  if (code) return { ...browser.account, code, invite_code: storage.get('invite_code') ?? '' }
  const state = randomId()
  sessionStorage.setItem(key, state)
  // Nobody turns back to a page that would only ask again.
  await leaveApp(browser.page(location.href, state), 'replace')
}
