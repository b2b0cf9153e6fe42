import { wait } from './wait'

/** A page that only calls itself that of WeChat or Alipay has no bridge, and is never told so. */
const patience = 2000

/** These browsers bring their bridges a moment after the page. */
async function bridgeOf<Name extends 'WeixinJSBridge' | 'AlipayJSBridge'>(name: Name) {
  if (!window[name])
    await Promise.race([
      new Promise(resolve => document.addEventListener(`${name}Ready`, resolve, { once: true })),
      wait(patience),
    ])
  const bridge = window[name]
  if (!bridge) throw new Error('no bridge')
  return bridge as NonNullable<Window[Name]>
}

export const wechatBridge = () => bridgeOf('WeixinJSBridge')

/** Has Alipay do something, and waits for its answer. */
export async function askAlipay(name: string, fields: object) {
  const bridge = await bridgeOf('AlipayJSBridge')
  return new Promise<Partial<Record<AlipayField, string>>>(resolve => bridge.call(name, fields, resolve))
}

type AlipayField = 'resultCode' | 'codeContent' | 'qrCode' | 'error' | 'latitude' | 'longitude'

declare global {
  interface Window {
    AlipayJSBridge?: {
      call(name: string, fields: object, done: (answer: Partial<Record<AlipayField, string>>) => void): void
    }
  }
}
