import type { OrderType } from '@/api/pay'
import { msg } from '@/corvex'
import { clearUp, isConfirming, receiptFor, useCharge, useWaiting, type Result } from '@/platform/charge'
import { ask } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { sameUser } from '@/store/user'
import { chooseService } from './service'

/**
 * Has an order paid for by the service that its buyer chooses, and tells them what came of it: `const pay =
 * usePurchase('buy_num', renew)` in a page's setup, and `await pay(order_sn)`. `done` runs once the server has the money.
 */
export function usePurchase(order_type: OrderType, done: () => unknown) {
  const charge = useCharge()
  const waitFor = useWaiting()
  const onTop = useOnTop()

  return async (order_sn: string): Promise<Result | undefined> => {
    const isSame = sameUser()
    const payment = { order_sn, order_type }

    async function choose() {
      const service = await chooseService()
      if (service && isSame() && onTop()) return charge(payment, service)
    }
    const earlier = isConfirming(order_sn) ? 'confirming' : await clearUp(payment)
    const result = earlier ?? (await choose())
    if (!result || result === 'refused') return result
    if (result !== 'paid' && result !== 'confirming') {
      if (onTop()) await ask({ content: '支付失败', notice: true })
      return result
    }
    // The page may have gone by itself: a live room does when its anchor leaves.
    if (isSame()) msg(result === 'paid' ? '支付成功' : '支付结果确认中，请稍候')
    // Whoever uses the phone by now has nothing to do with it.
    waitFor({ ask: async () => !isSame() || receiptFor(payment), act: () => isSame() && done() })
    return result
  }
}
