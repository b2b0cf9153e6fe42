import type { OrderType } from '@/api/pay'
import { noteAttempt, openAttempt } from './attempts'
import { useOnTop, whileShown } from './page'
import { pay, type Outcome, type Service } from './payment'
import { call, ok, type Reply } from './request'
import { wait } from './wait'

// A payment service has the money before our server hears of it, and an answer may get lost on the way. Until that is
// cleared up, nobody pays for the same thing again.

export interface Payment<Type = OrderType | 'order'> {
  /** Numbers of orders, joined by ",". */
  order_sn: string
  order_type: Type
}

/** `confirming`: paid for as it seems, and the server has yet to say so. `refused`: the user has been told why. */
export type Result = Outcome | 'confirming' | 'refused'

const requests = {
  wxpay: { type: 'wechat', method: 'APP', pay_type: 1, status: 1 },
  alipay: { type: 'alipay', method: 'A_NATIVE' },
} as const

/** How many minutes a payment counts: one without an answer until that should have come, a made one until its order closes. */
const patience = { open: 3, paid: 30 }

const note = ({ order_sn }: Payment, state: keyof typeof patience) =>
  noteAttempt(order_sn.split(','), order_sn, patience[state])
/** The end is known: also for who hears in another way that the money is there. */
export const forget = ({ order_sn }: Payment) => noteAttempt(order_sn.split(','))

/** Has one of these orders been paid for, as far as this phone can tell? */
export const isConfirming = (order_sn: string) => Boolean(openAttempt(order_sn.split(',')))

type Receipt = Reply<{ grossProfit?: string } | null>

/** What the server says: a receipt once the money has come, false until then, and nothing without a clear answer. */
export async function receiptFor(payment: Payment): Promise<Receipt | false | undefined> {
  const reply: Receipt = await call('POST /callback/checkOrder', payment)
  if (reply.code === 0) return false
  if (![1, 2, 200].includes(reply.code!)) return
  forget(payment)
  return reply
}

/** Has something paid for: once, whatever happens to the answers. Call it in a page's setup. */
export function useCharge() {
  const onTop = useOnTop()
  return async (payment: Payment<OrderType>, service: Service): Promise<Result> => {
    if (isConfirming(payment.order_sn)) return 'confirming'
    const reply = await call('POST /pay/payment', { ...payment, ...requests[service] })
    if (!reply.status) return 'failed'
    if (!ok(reply)) return (await receiptFor(payment)) ? 'paid' : 'refused'
    if (!onTop()) return 'cancelled'
    // Another tab may have been quicker.
    if (isConfirming(payment.order_sn)) return 'confirming'
    note(payment, 'open')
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

/** Soon at first and then less often. */
const patiently = (count: number) => 1000 * 1.5 ** count

interface Question<T> {
  ask: () => Promise<T | false | undefined>
  act: (answer: T) => unknown
}

/**
 * Keeps asking while the page shows, until something comes of it. Call it in a page's setup, and what it returns with a
 * question; a new one takes the place of the last.
 */
export function useWaiting<T>(pauseAfter = patiently) {
  let question: Question<T> | undefined
  let shown = false
  let round = 0

  async function go() {
    const mine = ++round
    for (let count = 0; question && pauseAfter(count) < 60_000; count++) {
      const { ask, act } = question
      const answer = await ask()
      if (mine !== round) return
      if (answer) {
        question = undefined
        return act(answer)
      }
      await wait(pauseAfter(count))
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
