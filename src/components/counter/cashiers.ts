import type { CounterPayments, ScanPayRequest } from '@/api/counter'
import type { Route } from '@/pages'

/** How one of the cashiers differs from the others. */
export interface CashierOptions {
  /** The browser whose account people come in with, and whose payment service they pay with. The app has its own users. */
  browser?: 'weixin' | 'alipay'
  trade_type: ScanPayRequest['trade_type']
  endpoint: keyof CounterPayments
  active_id?: 1
  /** Vouchers pay all or nothing when people want it, or as much as they can; or nothing else pays. */
  vouchers?: 'all' | 'part' | 'only'
  /** Alliance coupons pay their part by themselves. */
  alliance?: true
  /** What the store gives back: red packets, its bare rate, or free coupons. */
  badge?: 'packet' | 'rate' | 'coupon'
  /** A few questions may come first. */
  survey?: true
  /** More may be asked for once the day's limit is reached. */
  quota?: true
  location?: true
  sound?: true
  remark?: true
  /** So many digits fit. */
  limit?: 8
  /** An account of the app can be named that earns. Some check what was typed before they ask. */
  binding?: 'checked' | 'plain'
  /** The keypad comes with a tap on the amount. */
  folded?: true
  download?: true
  adverts?: 'activity' | 'app'
  /** Where the floating button leads. */
  button?: 'pages/predCode' | 'pages/pgreenCode'
  /** The colour of the pay key. */
  key: 'bg-alarm' | 'bg-#1677ff' | 'bg-#07c160'
  /** What shows that money, or vouchers, have paid. */
  result: Route
  covered?: Route
}

const wechat = {
  browser: 'weixin',
  trade_type: 'T_JSAPI',
  endpoint: 'POST /merch_pay/payment2',
  vouchers: 'all',
  badge: 'packet',
  survey: true,
  quota: true,
  location: true,
  sound: true,
  remark: true,
  button: 'pages/predCode',
  key: 'bg-alarm',
  result: 'pages/paymentweChatJieGuo',
  covered: 'pages/paymentJieGuo',
} as const satisfies CashierOptions

const alipay = {
  ...wechat,
  browser: 'alipay',
  trade_type: 'A_JSAPI',
  binding: 'checked',
  result: 'pages/paymentJieGuo',
} as const satisfies CashierOptions

const activity = {
  endpoint: 'POST /merch_pay/payActive',
  active_id: 1,
  folded: true,
  download: true,
} as const

const v5 = {
  endpoint: 'POST /merch_pay/paymentV5',
  badge: 'coupon',
  button: 'pages/pgreenCode',
  key: 'bg-#07c160',
  covered: 'pages/paymentJieGuo',
} as const

export const cashiers = {
  paymentWechat: wechat,
  paymentWechat1: wechat,
  paymentAlipay: alipay,
  paymentAlipay1: alipay,
  paymentAlipay2: {
    browser: 'alipay',
    trade_type: 'A_JSAPI',
    endpoint: 'POST /merch_pay/payment2',
    vouchers: 'part',
    badge: 'rate',
    quota: true,
    binding: 'plain',
    folded: true,
    download: true,
    key: 'bg-#1677ff',
    result: 'pages/paymentJieGuo',
    covered: 'pages/paymentJieGuo',
  },
  paymentWechat5: {
    ...v5,
    browser: 'weixin',
    trade_type: 'T_JSAPI',
    quota: true,
    limit: 8,
    result: 'pages/paymentweChatJieGuo',
  },
  paymentAlipay5: {
    ...v5,
    browser: 'alipay',
    trade_type: 'A_JSAPI',
    alliance: true,
    binding: 'plain',
    result: 'pages/paymentJieGuo',
  },
  paymentWechatAct: {
    ...activity,
    browser: 'weixin',
    trade_type: 'T_JSAPI',
    adverts: 'activity',
    key: 'bg-#07c160',
    result: 'pages/paymentweChatJieGuoAct',
  },
  paymentAlipayAct: {
    ...activity,
    browser: 'alipay',
    trade_type: 'A_JSAPI',
    key: 'bg-#1677ff',
    result: 'pages/paymentAliJieGuoAct',
  },
  paymentJiFen: {
    trade_type: 'T_JSAPI',
    endpoint: 'POST /merch_pay/payment',
    vouchers: 'only',
    adverts: 'app',
    key: 'bg-#07c160',
    result: 'pages/paymentJieGuoJiFen',
  },
} satisfies Record<string, CashierOptions>

export type CashierName = keyof typeof cashiers
