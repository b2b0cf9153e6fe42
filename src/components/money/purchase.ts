import type { OrderType } from '@/api/pay'
import { msg } from '@/corvex'
import {
  clearUp,
  isConfirming,
  receiptFor,
  useCharge,
  useWaiting,
  type Payment,
  type Result,
} from '@/platform/charge'
import { ask } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { sameUser } from '@/store/user'
import { chooseService } from './service'

/**
 * Has something paid for by the service that its buyer chooses, and tells them what came of it. `begun` runs when they have
 * chosen. Whoever calls it waits for the money: `usePurchase` does.
 */
export function usePayment() {
  const charge = useCharge()
  const onTop = useOnTop()

  return async (payment: Payment<OrderType>, begun?: () => void): Promise<Result | undefined> => {
    const isSame = sameUser()

    async function choose() {
      const service = await chooseService()
      if (!service || !isSame() || !onTop()) return
      begun?.()
      return charge(payment, service)
    }
    const earlier = isConfirming(payment.order_sn) ? 'confirming' : await clearUp(payment)
    const result = earlier ?? (await choose())
    if (!result || result === 'refused') return result
    if (result !== 'paid' && result !== 'confirming') {
      if (onTop()) await ask({ content: '支付失败', notice: true })
      return result
    }
    // The page may have gone by itself: a live room does when its anchor leaves.
    if (isSame()) msg(result === 'paid' ? '支付成功' : '支付结果确认中，请稍候')
    return result
  }
}

/**
 * Has an order paid for, as `usePayment` does: `const pay = usePurchase('buy_num', renew)` in a page's setup, and `await
 * pay(order_sn)`. `done` runs once the server has the money.
 */
export function usePurchase(order_type: OrderType, done: () => unknown) {
  const payFor = usePayment()
  const waitFor = useWaiting()

  return async (order_sn: string) => {
    const isSame = sameUser()
    const payment = { order_sn, order_type }
    const result = await payFor(payment)
    // Whoever uses the phone by now has nothing to do with it.
    if (result === 'paid' || result === 'confirming')
      waitFor({ ask: async () => !isSame() || receiptFor(payment), act: () => isSame() && done() })
    return result
  }
}
