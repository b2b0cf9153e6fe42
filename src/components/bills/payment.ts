import { chooseService } from '@/components/money/service'
import { msg } from '@/corvex'
import { noteAttempt, openAttempt } from '@/platform/attempts'
import { clearUp, isConfirming, isPending, receiptFor, useCharge, useWaiting } from '@/platform/charge'
import { ask } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { sameUser, user } from '@/store/user'
import type { BillType } from './kinds'

/**
 * Has a bill paid for, and hears when the money has come. Each attempt is an order of its own, so the one before must have
 * found its end first.
 */
export function useBillPayment(order_type: BillType, settled: () => unknown) {
  const onTop = useOnTop()
  const charge = useCharge()
  const waitFor = useWaiting<object>()
  const thing = () => [`${order_type} bill of ${user.id}`]
  const paymentFor = (order_sn: string) => ({ order_sn, order_type })

  function awaitMoney(order_sn: string) {
    const isSame = sameUser()
    waitFor({
      // Whoever uses the phone by now has nothing to do with it.
      ask: async () => (isSame() ? receiptFor(paymentFor(order_sn)) : {}),
      act: () => isSame() && settled(),
    })
  }

  /** Is nothing in the way of a new order? */
  async function isClear() {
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
    const service = await chooseService()
    if (!service || !onTop()) return false
    noteAttempt(thing(), order_sn)
    const result = await charge(paymentFor(order_sn), service)
    if (result !== 'confirming') noteAttempt(thing())
    if (result === 'refused') return false
    const isPaid = result === 'paid' || result === 'confirming'
    if (isPaid) awaitMoney(order_sn)
    if (!onTop()) return isPaid
    if (!isPaid) void ask({ content: '支付失败', notice: true })
    else msg(result === 'paid' ? '支付成功' : '支付结果确认中，请稍候')
    return isPaid
  }

  return { isClear, pay }
}
