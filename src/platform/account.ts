import type { Profile, Proof } from '@/api/login'
import { settings } from '@/settings'
import { environment } from './environment'
import { present, toast } from './feedback'
import { withQuery } from './url'

/** Services whose accounts open the app. */
export const serviceNames = {
  weixin: '微信',
  qq: 'QQ',
  sinaweibo: '微博',
  xiaomi: '小米',
  apple: 'Apple',
  alipay: '支付宝',
}
export type Service = keyof typeof serviceNames

/** What the server calls them. */
const platforms: Record<Service, string> = {
  weixin: 'app_weixin',
  qq: 'app_qq',
  sinaweibo: 'app_weibo',
  xiaomi: 'app_xiaomi',
  apple: 'apple',
  alipay: 'app_alipay',
}

/** What shows the server whose account it is: tokens, or the code that a browser came back with. */
export type Account = { platform: string } & (Proof | { code: string; type?: 1 })

const agent = navigator.userAgent
const onPhone: [Service, boolean][] = [
  ['weixin', true],
  ['qq', true],
  ['sinaweibo', true],
  ['xiaomi', /Redmi|Xiaomi|\bMI /.test(agent)],
  ['apple', /iPhone|iPad|Macintosh/.test(agent)],
]

/** The services that can be reached from here. */
export const services: Service[] =
  environment === 'wechat'
    ? ['weixin']
    : environment === 'alipay'
      ? ['alipay']
      : onPhone.filter(([, offered]) => offered).map(([service]) => service)

const { appid, alipayid, alipaystate } = settings

/** WeChat and Alipay ask on pages of their own, and come back to this one with a code in its address. */
const browsers = {
  wechat: appid && {
    page: (redirect_uri: string) =>
      withQuery('https://open.weixin.qq.com/connect/oauth2/authorize', {
        appid,
        redirect_uri,
        response_type: 'code',
        scope: 'snsapi_base',
        state: 'STATE',
      }) + '#wechat_redirect',
    code: /[?&]code=([^&#]+)/,
    account: { platform: 'h5_weixin', type: 1 } as const,
  },
  alipay: alipayid && {
    page: (redirect_uri: string) =>
      withQuery('https://openauth.alipay.com/oauth2/publicAppAuthorize.htm', {
        app_id: alipayid,
        scope: 'auth_base',
        redirect_uri,
        state: alipaystate,
      }),
    code: /[?&]auth_code=([^&#]+)/,
    account: { platform: 'h5_alipay' },
  },
  phone: '' as const,
}
const browser = browsers[environment]
const usedCode = 'corvex:code'

/** The code with which the browser has just come back. Each serves once. */
export function returnedCode() {
  const code = browser && browser.code.exec(location.href)?.[1]
  return code && code !== sessionStorage.getItem(usedCode) ? decodeURIComponent(code) : undefined
}

const profiles = new Map<string, Profile>()

/** What a service has told about the person who came with its account. */
export const profileAt = (platform: string) => profiles.get(platform)

/**
 * Asks a service whose account it is. Nothing comes back when the person gives up, when it fails, or when the browser
 * leaves for the service's own page. Where there is no such service, a stand-in offers accounts to choose from.
 */
export async function authorise(service: Service): Promise<Account | undefined> {
  if (browser) {
    const code = returnedCode()
    if (!code) return void location.assign(browser.page(location.href))
    sessionStorage.setItem(usedCode, code)
    return { ...browser.account, code }
  }
  const chosen = await present<(Proof & Profile) | 'failed'>(() => import('./views/SignIn.vue'), { service })
  if (chosen === 'failed') toast(`${serviceNames[service]}登录失败，请换一种方式登录`)
  if (!chosen || chosen === 'failed') return
  const { nickName, avatarUrl, gender, ...proof } = chosen
  profiles.set(platforms[service], { nickName, avatarUrl, gender })
  return { platform: platforms[service], ...proof }
}
