import type { OrderType } from '@/api/pay'
import { useOnTop, whileShown } from './page'
import { pay, type Outcome, type Service } from './payment'
import { call, ok, type Reply } from './request'
import { storage } from './storage'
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

const key = 'corvex:paying'
const minute = 60_000
/** How long an attempt counts: one without an answer until that should have come, a paid one until its order closes. */
const patience = { open: 3 * minute, paid: 30 * minute }

/** When each attempt is over, by the order's number. */
const attempts = () => Object.entries(storage.get(key) ?? {}).filter(([, end]) => end > Date.now())

function note({ order_sn }: Payment, state?: keyof typeof patience) {
  const numbers = order_sn.split(',')
  const others = attempts().filter(([number]) => !numbers.includes(number))
  const mine = state ? numbers.map(number => [number, Date.now() + patience[state]]) : []
  storage.set(key, Object.fromEntries([...others, ...mine]))
}

/** Has one of these orders been paid for, as far as this phone can tell? */
export const isConfirming = (order_sn: string) =>
  attempts().some(([number]) => order_sn.split(',').includes(number))

type Receipt = Reply<{ grossProfit?: string } | null>

/** What the server says: a receipt once the money has come, false until then, and nothing without a clear answer. */
export async function receiptFor(payment: Payment): Promise<Receipt | false | undefined> {
  const reply: Receipt = await call('POST /callback/checkOrder', payment)
  if (reply.code === 0) return false
  if (![1, 2, 200].includes(reply.code!)) return
  note(payment)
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
    note(payment, 'open')
    const outcome = await pay(service, reply.data)
    if (outcome === 'paid') {
      note(payment, 'paid')
      return outcome
    }
    const receipt = await receiptFor(payment)
    if (receipt) return 'paid'
    if (outcome === 'unknown' || (outcome === 'failed' && receipt === undefined)) return 'confirming'
    note(payment)
    return outcome
  }
}

/** Asks while the page shows, soon at first and then less often, until the money has come. */
export function onceSettled(payment: Payment, act: (receipt: Receipt) => unknown) {
  let settled = false
  whileShown(() => {
    let shown = true
    const ask = async () => {
      for (let pause = 1000; shown && !settled && pause < minute; pause *= 1.5) {
        const receipt = await receiptFor(payment)
        if (!shown) return
        settled = !!receipt
        if (receipt) act(receipt)
        else await wait(pause)
      }
    }
    void ask()
    return () => {
      shown = false
    }
  })
}
