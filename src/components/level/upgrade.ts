import { ref } from 'vue'
import { back, msg, toLogin } from '@/corvex'
import { useOnce } from '@/forms/once'
import { isConfirming, receiptFor, useCharge, useWaiting } from '@/platform/charge'
import { ask, choose, whileLoading } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { services, type Service } from '@/platform/payment'
import { call, ok } from '@/platform/request'
import { storage } from '@/platform/storage'
import { wait } from '@/platform/wait'
import { refreshUser, user } from '@/store/user'

export interface Terms {
  /** Paid with points instead of money; the page closes afterwards. */
  points?: boolean
  /** Makes a partner, whose share code comes with the news that the money is there. */
  partner?: boolean
  /** Asks for that news as soon as the payment begins, not only when the phone says that it was made. */
  early?: boolean
  /** Keeps the share code on the phone. */
  keepsCode?: boolean
  /** Asks the server for the user's record, which may show on the page. */
  refresh?: () => Promise<unknown>
  /** The level counts, and the user's record says so. */
  done?: (share_code: string) => unknown
}

interface LevelOrder {
  id: number
  order_sn: string
}

const names: Record<Service, string> = { wxpay: '微信', alipay: '支付宝' }

/** Sells a membership level: `const { buy, buying, confirming } = useUpgrade({ … })` in a page's setup, and `buy(3)`. */
export function useUpgrade({ points, partner, early, keepsCode, refresh = refreshUser, done }: Terms) {
  const onTop = useOnTop()
  const charge = useCharge()
  const waitFor = useWaiting<{ share_code: string }>(() => 2000)
  /** It has been paid for as it seems, and the server has yet to say so. */
  const confirming = ref(false)
  /** The order that has been paid for. */
  let settled = 0

  const paymentFor = ({ order_sn }: LevelOrder) => ({ order_sn, order_type: 'level' }) as const

  /** Has the money come? */
  async function check(order: LevelOrder) {
    // What nobody heard of in time wasn't paid, and may be again.
    confirming.value &&= isConfirming(order.order_sn)
    if (!partner) return (await receiptFor(paymentFor(order))) && { share_code: '' }
    const reply = await call('POST /bargain/checkOrder', { orderid: order.id })
    return reply.code === 1 && reply.data
  }

  function awaitMoney(order: LevelOrder) {
    const { token } = user
    waitFor({
      // Whoever uses the phone by now has nothing to do with it.
      ask: async () => (user.token === token ? check(order) : { share_code: '' }),
      async act({ share_code }) {
        settled = order.id
        if (user.token === token) await refresh()
        confirming.value = false
        if (user.token !== token) return
        if (keepsCode) storage.set('share_code', share_code)
        done?.(share_code)
      },
    })
  }

  async function payWithMoney(order: LevelOrder) {
    const result = isConfirming(order.order_sn) ? 'confirming' : await payThrough(order)
    if (!result || result === 'refused' || !onTop()) return
    if (result !== 'paid' && result !== 'confirming') return ask({ content: '支付失败', notice: true })
    msg(result === 'paid' ? '支付成功' : '支付结果确认中，请稍候')
    if (settled === order.id) return
    confirming.value = true
    awaitMoney(order)
  }

  async function payThrough(order: LevelOrder) {
    const items = services.map(name => names[name])
    const service = services[await choose({ title: '选择支付类型', items })]
    if (!service || !onTop()) return
    if (early) awaitMoney(order)
    return charge(paymentFor(order), service)
  }

  async function payWithPoints(order: LevelOrder) {
    const reply = await whileLoading('支付中', call('POST /pay/pointsPay', { order_sn: order.order_sn }))
    // Without an answer only the order can tell.
    const isPaid = reply.code === 1 || (reply.code === undefined && (await receiptFor(paymentFor(order))))
    if (!isPaid && reply.code === undefined) return ok(reply)
    void refresh()
    msg(reply.msg || '购买成功')
    await wait(2000)
    if (onTop()) back()
  }

  const [buy, buying] = useOnce(async (id: number) => {
    if (!user.isLogin) return toLogin()
    const reply = await whileLoading('正在下单', call('POST /level/upgradation', { id }))
    // Bought on another phone, maybe: the page should know.
    if (!ok(reply)) return refresh()
    if (onTop()) await (points ? payWithPoints(reply.data) : payWithMoney(reply.data))
  })

  return { buy, buying, confirming }
}
