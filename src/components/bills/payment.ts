import type { BillType } from '@/api/bills'
import { usePurchase } from '@/components/money/purchase'
import { msg } from '@/corvex'
import { noteAttempt, openAttempt } from '@/platform/attempts'
import { clearUp, isConfirming, isPending, receiptFor } from '@/platform/charge'
import { ask } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { isLost, ok } from '@/platform/request'
import { user } from '@/store/user'
import { rowsOf } from '@/ui/lists/paged'
import { askOrders, isUnderway } from './orders'

/**
 * Has a bill paid for, and hears when the money has come. Each attempt is an order of its own, so the one before must have
 * found its end first.
 */
export function useBillPayment(order_type: BillType, settled: () => unknown) {
  const onTop = useOnTop()
  const purchase = usePurchase(order_type, settled)
  const thing = () => [`${order_type} bill of ${user.id}`]
  const paymentFor = (order_sn: string) => ({ order_sn, order_type })

  /** Is nothing in the way of a new order? Whoever waits for another one for this account may not mean to pay twice. */
  async function isClear(account: string) {
    if (!(await isEndKnown())) return false
    const orders = await askOrders(order_type, 'all', 1)
    if (isLost(orders)) return ok(orders)
    if (!onTop()) return false
    const before =
      orders.code === 1 && rowsOf(orders.data).find(order => order.mobile === account && isUnderway(order))
    if (!before) return true
    return ask({
      title: '上一笔还没到账',
      content: `${account}有一笔￥${before.amount}的充值已付款，还没到账。要再充一笔吗？`,
      confirmText: '再充一笔',
    })
  }

  async function isEndKnown() {
    const order_sn = openAttempt(thing())
    if (!order_sn || !isPending(order_sn)) return true
    const payment = paymentFor(order_sn)
    const state = isConfirming(order_sn) ? (await receiptFor(payment)) && 'paid' : await clearUp(payment)
    if (!state && !isPending(order_sn)) return true
    if (onTop()) msg(state === 'paid' ? '上一笔充值已支付，请查看充值记录' : '上一笔付款结果确认中，请稍候')
    if (state === 'paid') noteAttempt(thing())
    return false
  }

  /** Tells what came of it; true when it is paid for as it seems. */
  async function pay(order_sn: string) {
    noteAttempt(thing(), order_sn)
    const result = await purchase(order_sn)
    if (result !== 'confirming') noteAttempt(thing())
    return result === 'paid' || result === 'confirming'
  }

  return { isClear, pay }
}
