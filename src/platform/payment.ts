import { unknownPayer } from '@/api/pay'
import { askAlipay, wechatBridge } from './bridge'
import { environment } from './environment'
import { notify, present } from './feedback'
import { topPage } from './pages'
import { payer } from './payer'
import type { Reply } from './request'
import { parseJson } from './url'

export type Service = 'wxpay' | 'alipay'
/** `refused`: the user has been told why. */
export type Outcome = 'paid' | 'cancelled' | 'failed' | 'unknown' | 'refused'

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

/**
 * Every question that begins a payment goes through here: `const reply = await begun(call('POST /pay/payment', …))`. Who is
 * asked for their account pays once more afterwards, and has been told so. Who has left the page no longer wants to pay.
 */
export async function begun<T>(asked: Promise<Reply<T>>) {
  const page = topPage()
  const reply = await asked
  if (reply.code === unknownPayer && (page !== topPage() || (await payer.name?.()))) reply.told = true
  return reply
}

const bridges = {
  /** Which account is paid stands in the order, so the SDK with the one of its own has no part in it. */
  async wechat({ appId, timeStamp, nonceStr, package: prepaid, signType, paySign }: OrderInfo) {
    const bridge = await wechatBridge()
    const order = { appId, timeStamp: String(timeStamp), nonceStr, package: prepaid, signType, paySign }
    const outcomes: Record<string, Outcome> = { ok: 'paid', cancel: 'cancelled' }
    return new Promise<Outcome>(resolve =>
      bridge.invoke('getBrandWCPayRequest', order, ({ err_msg }: { err_msg: string }) =>
        resolve(outcomes[err_msg.split(':')[1]!] ?? 'failed'),
      ),
    )
  },

  async alipay({ tradeNO }: OrderInfo) {
    const outcomes: Record<string, Outcome> = {
      9000: 'paid',
      8000: 'unknown',
      6004: 'unknown',
      6002: 'unknown',
      6001: 'cancelled',
    }
    const { resultCode = '' } = await askAlipay('tradePay', { tradeNO })
    return outcomes[resultCode] ?? 'failed'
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
  return bridges[environment](info).catch(async () => {
    if (info.standIn)
      return (await present<Outcome>('PaymentStandIn', { service, order: info.standIn })) ?? 'cancelled'
    if (environment !== 'phone') return 'failed'
    void notify('请在微信或支付宝中打开付款')
    return 'refused'
  })
}

/** Alipay's browser closes its window, if it is one, and people are back where they scanned the code. */
export function closeWindow() {
  window.AlipayJSBridge?.call('popWindow', {}, () => {})
  return Boolean(window.AlipayJSBridge)
}
