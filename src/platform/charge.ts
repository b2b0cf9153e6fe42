import { unknownPayer, type OrderType } from '@/api/pay'
import { noteAttempt, openAttempt } from './attempts'
import { ask, whileLoading } from './feedback'
import { useOnTop, whileShown } from './page'
import { begun, pay, type Outcome, type Service } from './payment'
import { call, mapReply, notAllowed, ok, type Reply } from './request'
import { wait } from './wait'

// A payment service has the money before our server hears of it, and an answer may get lost on the way. Until that is
// cleared up, nobody pays for the same thing again.

export interface Payment<Type = OrderType | 'order'> {
  /** Numbers of orders, joined by ",". */
  order_sn: string
  order_type: Type
}

/** `confirming`: paid for as it seems, and the server has yet to say so. */
export type Result = Outcome | 'confirming'

const requests = {
  wxpay: { type: 'wechat', method: 'APP', pay_type: 1, status: 1 },
  alipay: { type: 'alipay', method: 'A_NATIVE' },
} as const

/**
 * How many minutes a payment counts: one that was begun and perhaps given up with its page, one without an answer until
 * that should have come, and a made one until its order closes.
 */
const patience = { begun: 10, open: 3, paid: 30 }

const tradeTypes = { wxpay: 'T_JSAPI', alipay: 'A_JSAPI' } as const

/** What the service is handed. Software for merchants is paid for in a way of its own. */
const beginPayment = (payment: Payment<OrderType>, service: Service) =>
  whileLoading(
    '支付中',
    payment.order_type === 'business'
      ? mapReply(
          call('POST /pay/pay', { order_sn: payment.order_sn, trade_type: tradeTypes[service] }),
          ({ pay_info }) => pay_info,
        )
      : call('POST /pay/payment', { ...payment, ...requestFor(service, payment.order_type) }),
  )

/** Live coins are asked for without the two flags that all else sends to WeChat. */
const requestFor = (service: Service, type: OrderType) =>
  service === 'wxpay' && type === 'recharge'
    ? ({ type: 'wechat', method: 'APP' } as const)
    : requests[service]

const note = ({ order_sn }: Payment, state: keyof typeof patience) =>
  noteAttempt(order_sn.split(','), state, patience[state])
/** The end is known: also for who hears in another way that the money is there. */
export const forget = ({ order_sn }: Payment) => noteAttempt(order_sn.split(','))

const stateOf = (order_sn: string) => openAttempt(order_sn.split(','))

/** Is it unknown what came of paying for one of these orders? */
export const isPending = (order_sn: string) => Boolean(stateOf(order_sn))

/** Has one of them been paid for, as far as this phone can tell? What the page went in the middle of may not have been. */
export const isConfirming = (order_sn: string) => isPending(order_sn) && stateOf(order_sn) !== 'begun'

type Receipt = Reply<{ grossProfit?: string } | null>

/** What the server says: a receipt once the money has come, false until then, and nothing without a clear answer. */
export async function receiptFor(payment: Payment): Promise<Receipt | false | undefined> {
  const reply: Receipt = await call('POST /callback/checkOrder', payment)
  if (reply.code === 0) return false
  if (![1, 2, 200].includes(reply.code!)) return
  forget(payment)
  return reply
}

const interrupted = {
  title: '上次付款没有完成',
  content: '付款时页面中断了，暂时没有查到支付结果。没有付款的话，可以重新支付。',
  confirmText: '重新支付',
  cancelText: '我已付款',
}

/** Where the page went while somebody paid, only they know what came of it before the server does. */
export async function clearUp(payment: Payment): Promise<'paid' | 'confirming' | undefined> {
  if (stateOf(payment.order_sn) !== 'begun') return
  if (await whileLoading('请稍后', receiptFor(payment))) return 'paid'
  if (await ask(interrupted)) return void forget(payment)
  note(payment, 'open')
  return 'confirming'
}

/** Has something paid for: once, whatever happens to the answers. Call it in a page's setup. */
export function useCharge() {
  const onTop = useOnTop()
  return async (payment: Payment<OrderType>, service: Service): Promise<Result> => {
    if (isConfirming(payment.order_sn)) return 'confirming'
    const earlier = await clearUp(payment)
    if (earlier) return earlier
    if (!onTop()) return 'cancelled'
    const reply = await begun(beginPayment(payment, service))
    if (!reply.status) return 'failed'
    const { code, message } = Object(reply.res) as { code?: unknown; message?: string }
    if (code === notAllowed) {
      await ask({ title: '提示', content: message ?? '', notice: true })
      return 'refused'
    }
    if (!ok(reply)) return reply.code !== unknownPayer && (await receiptFor(payment)) ? 'paid' : 'refused'
    if (!onTop()) return 'cancelled'
    // Another tab may have been quicker.
    if (isPending(payment.order_sn)) return 'confirming'
    note(payment, 'begun')
    const outcome = await pay(service, reply.data)
    if (outcome === 'paid') {
      note(payment, 'paid')
      return outcome
    }
    const receipt = await receiptFor(payment)
    if (receipt) return 'paid'
    if (outcome === 'unknown' || (outcome === 'failed' && receipt === undefined)) {
      note(payment, 'open')
      return 'confirming'
    }
    forget(payment)
    return outcome
  }
}

interface Question<T> {
  ask: () => Promise<T | false | undefined>
  act: (answer: T) => unknown
}

/**
 * Keeps asking while the page shows, until something comes of it: soon at first and then more and more rarely, since it
 * may never come. Every visit begins anew. Call it in a page's setup, and what it returns with a question; a new one takes
 * the place of the last.
 */
export function useWaiting<T>() {
  let question: Question<T> | undefined
  let shown = false
  let round = 0

  async function go() {
    const mine = ++round
    for (let pause = 1000; question; pause *= 1.5) {
      const { ask, act } = question
      const answer = await ask()
      if (mine !== round) return
      if (answer) {
        question = undefined
        return act(answer)
      }
      await wait(pause)
      if (mine !== round) return
    }
  }

  whileShown(() => {
    shown = true
    void go()
    return () => {
      shown = false
      round++
    }
  })

  return (next: Question<T>) => {
    question = next
    if (shown) void go()
  }
}

/** Asks while the page shows until the money has come. */
export const onceSettled = (payment: Payment, act: (receipt: Receipt) => unknown) =>
  useWaiting<Receipt>()({ ask: () => receiptFor(payment), act })
