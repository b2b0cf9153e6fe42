import type { PayableOrder } from '@/api/pay'
import { coveredType, paymentFor, settleCovered, showPaid } from '@/components/order/paid'
import { msg } from '@/corvex'
import { useOnce } from '@/forms/once'
import { ask } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { replacePage } from '@/platform/pages'
import { ok } from '@/platform/request'
import { withQuery } from '@/platform/url'
import { cart } from '@/store/cart'
import type { Checkout } from './checkout'

/** Places one order a shop and leads on to paying for them. */
export function useSubmit(
  { terms, choices, priced, price, renewUser, isFree }: Checkout,
  { fromCart = false } = {},
) {
  const onTop = useOnTop()

  /**
   * Without an answer nobody knows whether the orders are there. The same words again bring the same orders, so nothing
   * is changed until there is an answer.
   */
  async function place(send: ReturnType<typeof terms.place>) {
    for (;;) {
      const reply = await send()
      if (reply.code !== undefined || reply.told || !onTop()) return reply
      const again = { content: '网络不给力，订单可能已经提交', confirmText: '重试', cancelText: '查看订单' }
      if (!(await ask(again))) return void replacePage(terms.orders)
    }
  }

  /** Deductions have covered everything. Whether that holds, the order's page tells. */
  async function settle(orders: PayableOrder[], token: string) {
    ok(await settleCovered(orders, token))
    if (onTop())
      await showPaid({ ...paymentFor(orders), order_type: coveredType(orders) }, orders, isFree.value)
  }

  return useOnce(async () => {
    const { totals, address, shops } = priced
    const objection = terms.objection?.(priced, choices)
    if (objection) return msg(objection, 3000)
    if (!totals.allnum || totals.allsub === 0 || Number(totals.allsub) < 0) return msg('订单异常')
    if (!choices.type && !address.id) return msg('请填写地址')

    const reply = await place(terms.place(priced, choices))
    if (!reply) return
    // A refusal may be about prices or vouchers, which are asked for anew.
    if (!ok(reply)) return reply.code === 0 && Promise.all([price(), renewUser()])
    if (fromCart) cart.drop(shops.flatMap(shop => shop.products.map(({ sku }) => sku.id)))
    const { token: payment, list } = reply.data
    if (!Number(totals.allsub)) return settle(list, payment)
    void renewUser()
    if (!onTop()) return msg('订单已提交，请在我的订单中支付')
    // The way back leads to the orders that are there now: from here they would be placed once more.
    const cashier = { token: payment, data: list, isFree: isFree.value }
    await replacePage(withQuery('/pages/user/money/pay', cashier), terms.orders)
  })
}
