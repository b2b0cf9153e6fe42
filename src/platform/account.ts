import type { Profile, Proof } from '@/api/login'
import { environment } from './environment'
import { notify, present, toast } from './feedback'
import { askBrowser, byBrowser, isForgetful, type Purpose } from './oauth'

export { hasTurnedBack, returnedCode } from './oauth'

/** Services whose accounts open the app, and what the server calls them. */
const table = {
  weixin: { name: '微信', platform: 'app_weixin' },
  qq: { name: 'QQ', platform: 'app_qq' },
  sinaweibo: { name: '微博', platform: 'app_weibo' },
  xiaomi: { name: '小米', platform: 'app_xiaomi' },
  apple: { name: 'Apple', platform: 'apple' },
  alipay: { name: '支付宝', platform: 'app_alipay' },
}
export type Service = keyof typeof table

export const serviceName = (service: Service) => table[service].name

const makers: [Service, RegExp][] = [
  ['xiaomi', /Redmi|Xiaomi|\bMI /],
  ['apple', /iPhone|iPad|Macintosh/],
]

const reachable: Record<typeof environment, Service[]> = {
  wechat: ['weixin'],
  alipay: ['alipay'],
  phone: [
    'weixin',
    'qq',
    'sinaweibo',
    ...makers.filter(([, agent]) => agent.test(navigator.userAgent)).map(([service]) => service),
  ],
}

/** With a real server there are no stand-ins: only the browser itself can ask, for the account that people have in it. */
export const isReachable = (service: Service) =>
  !import.meta.env.VITE_APPURL || (byBrowser && reachable[environment].includes(service))

/** Why people can't name their account in a browser that could ask for it. */
export const obstacle = isForgetful ? '当前浏览器无法保存数据，暂时不能付款，请检查存储权限和空间' : undefined

/** The services that people can come in with here. */
export const services = reachable[environment].filter(isReachable)

/** What shows the server whose account it is: tokens, or the code that a browser came back with. */
export type Account = { platform: string } & (Proof | { code: string; invite_code: string })

const profiles = new Map<string, Profile>()

/** What a service has told about the person who came with its account. */
export const profileAt = (platform: string) => profiles.get(platform)

/**
 * Asks a service whose account it is. Nothing comes back when the person gives up, when it fails, or when the browser
 * leaves for the service's own page. Where there is no such service, a stand-in offers accounts to choose from.
 */
export async function authorise(service: Service, purpose: Purpose): Promise<Account | undefined> {
  const { name, platform } = table[service]
  if (!isReachable(service)) return void notify(obstacle ?? `请在${name}中打开`)
  if (byBrowser) return askBrowser(purpose)
  const chosen = await present<(Proof & Profile) | 'failed'>('AccountStandIn', {
    service,
    name,
  })
  if (chosen === 'failed') toast(`${name}登录失败，请换一种方式登录`)
  if (!chosen || chosen === 'failed') return
  const { nickName, avatarUrl, gender, ...proof } = chosen
  profiles.set(platform, { nickName, avatarUrl, gender })
  return { platform, ...proof }
}
