import { ref } from 'vue'
import { usePayment } from '@/components/money/purchase'
import { toLogin } from '@/corvex'
import { useDone } from '@/ui/forms/done'
import { useOnce } from '@/ui/forms/once'
import { rowsOf } from '@/ui/lists/paged'
import { forget, isPending, receiptFor, useWaiting } from '@/platform/charge'
import { whileLoading } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { call, ok } from '@/platform/request'
import { refreshUser, sameUser, user } from '@/store/user'

export interface Terms {
  /** Paid with points instead of money; the page closes afterwards. */
  points?: boolean
  /** Makes a partner, whose share code comes with the news that the money is there. */
  partner?: boolean
  /** Asks for that news as soon as the payment begins, not only when the phone says that it was made. */
  early?: boolean
  /** Asks the server for the user's record, which may show on the page. */
  refresh?: () => Promise<unknown>
  /** The level counts, and the user's record says so. After a reload the share code is yet to be asked for. */
  done?: (share_code: string) => unknown
}

interface LevelOrder {
  /** Not known after a reload. */
  id?: number
  order_sn: string
}

/**
 * Sells a membership level: `const { buy, buying, confirming, resume } = useUpgrade({ … })` in a page's setup, and
 * `buy(3)`. `resume(3)` goes on with what was paid for before a reload.
 */
export function useUpgrade({ points, partner, early, refresh = refreshUser, done }: Terms) {
  const onTop = useOnTop()
  const leave = useDone()
  const payFor = usePayment()
  const waitFor = useWaiting<{ share_code: string }>()
  /** It has been paid for as it seems, and the server has yet to say so. */
  const confirming = ref(false)
  /** The order that has been paid for. */
  let settled = ''

  const paymentFor = ({ order_sn }: LevelOrder) => ({ order_sn, order_type: 'level' }) as const

  /** Has the money come? */
  async function check(order: LevelOrder) {
    // What nobody heard of in time wasn't paid, and may be again.
    confirming.value &&= isPending(order.order_sn)
    if (!partner || !order.id) return (await receiptFor(paymentFor(order))) && { share_code: '' }
    const reply = await call('POST /bargain/checkOrder', { orderid: order.id })
    // Whoever already has a share code may not be told of it.
    return [1, 2, 200].includes(reply.code!) && { share_code: '', ...(reply.data as object) }
  }

  function awaitMoney(order: LevelOrder, isSame = sameUser()) {
    waitFor({
      // Whoever uses the phone by now has nothing to do with it.
      ask: async () => (isSame() ? check(order) : { share_code: '' }),
      async act({ share_code }) {
        settled = order.order_sn
        if (isSame()) {
          forget(paymentFor(order))
          await refresh()
        }
        confirming.value = false
        if (isSame()) done?.(share_code)
      },
    })
  }

  async function payWithMoney(order: LevelOrder) {
    const isSame = sameUser()
    const result = await payFor(paymentFor(order), () => early && awaitMoney(order, isSame))
    if (result !== 'paid' && result !== 'confirming') return
    if (settled === order.order_sn) return forget(paymentFor(order))
    confirming.value = true
    awaitMoney(order, isSame)
  }

  async function resume(level: number) {
    if (!user.isLogin) return
    const logs = await call('GET /level/getLevelLog', {})
    const paid =
      logs.code === 1 &&
      rowsOf(logs.data).find(({ level: { id }, order_sn }) => id === level && isPending(order_sn))
    if (!paid || buying.value || confirming.value) return
    confirming.value = true
    awaitMoney(paid)
  }

  async function payWithPoints(order: LevelOrder) {
    const reply = await whileLoading('支付中', call('POST /pay/pointsPay', { order_sn: order.order_sn }))
    // Without an answer only the order can tell.
    const isPaid = reply.code === 1 || (reply.code === undefined && (await receiptFor(paymentFor(order))))
    if (!isPaid && (reply.code === undefined || !reply.msg)) return ok(reply)
    void refresh()
    await leave(reply.msg || '购买成功', 2000)
  }

  const [buy, buying] = useOnce(async (id: number) => {
    if (!user.isLogin) return toLogin()
    const reply = await whileLoading('正在下单', call('POST /level/upgradation', { id }))
    // Bought on another phone, maybe: the page should know.
    if (!ok(reply)) return refresh()
    if (onTop()) await (points ? payWithPoints(reply.data) : payWithMoney(reply.data))
  })

  return { buy, buying, confirming, resume }
}
