// The browsers of WeChat and Alipay ask on a page of their own, and come back to this one with a code in its address.

import { settings } from '@/settings'
import { environment } from './environment'
import { withQuery } from './url'

const { appid, alipayid, alipaystate } = settings

const ways = {
  wechat: appid && {
    code: /[?&]code=([^&#]+)/g,
    account: { platform: 'h5_weixin', type: 1 } as const,
    page: (redirect_uri: string) =>
      withQuery('https://open.weixin.qq.com/connect/oauth2/authorize', {
        appid,
        redirect_uri,
        response_type: 'code',
        scope: 'snsapi_base',
        state: 'STATE',
      }) + '#wechat_redirect',
  },
  alipay: alipayid && {
    code: /[?&]auth_code=([^&#]+)/g,
    account: { platform: 'h5_alipay' },
    page: (redirect_uri: string) =>
      withQuery('https://openauth.alipay.com/oauth2/publicAppAuthorize.htm', {
        app_id: alipayid,
        scope: 'auth_base',
        redirect_uri,
        state: alipaystate,
      }),
  },
  phone: '' as const,
}

const way = ways[environment]
const used = 'corvex:code'

/** Can the browser itself say whose account it is? */
export const byBrowser = Boolean(way)

/** The code with which the browser has just come back. Each serves once; the last in the address is the newest. */
export function returnedCode() {
  const found = way && [...location.href.matchAll(way.code)].at(-1)?.[1]
  const code = found && decodeURIComponent(found)
  return code && code !== sessionStorage.getItem(used) ? code : undefined
}

/** The account that the browser came back with; without one it leaves to ask. */
export function askBrowser() {
  if (!way) return
  const code = returnedCode()
  if (!code) return void location.assign(way.page(location.href))
  sessionStorage.setItem(used, code)
  return { ...way.account, code }
}
