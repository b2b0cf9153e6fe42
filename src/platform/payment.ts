import { environment } from './environment'
import { present } from './feedback'
import { parseJson } from './url'

export type Service = 'wxpay' | 'alipay'
export type Outcome = 'paid' | 'cancelled' | 'failed' | 'unknown'

/** A payment that nobody really makes, from a server for trying things out. */
export interface StandIn {
  pay_no: string
  amount: string
  title: string
  /** Where to say that it was made. */
  url: string
}

/** What the server hands to a payment service. */
interface OrderInfo {
  appId: string
  timeStamp: number | string
  nonceStr: string
  package: string
  signType: 'MD5'
  paySign: string
  tradeNO: string
  standIn?: StandIn
}

/** The payment services that can be reached from here. */
export const services: Service[] =
  environment === 'wechat' ? ['wxpay'] : environment === 'alipay' ? ['alipay'] : ['wxpay', 'alipay']

const bridges = {
  /** Which account is paid stands in the order, so the SDK with the one of its own has no part in it. */
  async wechat({ appId, timeStamp, nonceStr, package: prepaid, signType, paySign }: OrderInfo) {
    const bridge = window.WeixinJSBridge
    if (!bridge) throw new Error('no bridge')
    const order = { appId, timeStamp: String(timeStamp), nonceStr, package: prepaid, signType, paySign }
    const outcomes: Record<string, Outcome> = { ok: 'paid', cancel: 'cancelled' }
    return new Promise<Outcome>(resolve =>
      bridge.invoke('getBrandWCPayRequest', order, ({ err_msg }: { err_msg: string }) =>
        resolve(outcomes[err_msg.split(':')[1]!] ?? 'failed'),
      ),
    )
  },

  async alipay({ tradeNO }: OrderInfo) {
    const bridge = window.AlipayJSBridge
    if (!bridge) throw new Error('no bridge')
    const outcomes: Record<string, Outcome> = {
      9000: 'paid',
      8000: 'unknown',
      6004: 'unknown',
      6002: 'unknown',
      6001: 'cancelled',
    }
    return new Promise<Outcome>(resolve =>
      bridge.call('tradePay', { tradeNO }, ({ resultCode }) => resolve(outcomes[resultCode] ?? 'failed')),
    )
  },

  phone: () => Promise.reject(new Error('no bridge')),
}

/**
 * Pays with the browser's own payment service. Where there is none, a stand-in is shown in which the person chooses
 * what comes of it.
 */
export async function pay(service: Service, orderInfo: string): Promise<Outcome> {
  const info = parseJson<OrderInfo>(orderInfo)
  if (!info) return 'failed'
  return bridges[environment](info).catch(async () =>
    info.standIn
      ? ((await present<Outcome>('PaymentStandIn', { service, order: info.standIn })) ?? 'cancelled')
      : 'failed',
  )
}

/** Alipay's browser closes its window, if it is one, and people are back where they scanned the code. */
export function closeWindow() {
  window.AlipayJSBridge?.call('popWindow', {}, () => {})
  return Boolean(window.AlipayJSBridge)
}

type AlipayField = 'resultCode' | 'codeContent' | 'qrCode' | 'error' | 'latitude' | 'longitude'

declare global {
  interface Window {
    AlipayJSBridge?: {
      call(name: string, fields: object, done: (answer: Record<AlipayField, string>) => void): void
    }
  }
}
