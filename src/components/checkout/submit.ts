import type { Send } from '@/api'
import type { PayableOrder } from '@/api/pay'
import { paymentFor, settleCovered, showPaid } from '@/components/order/paid'
import { msg } from '@/corvex'
import { useOnce } from '@/forms/once'
import { ask } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { replacePage } from '@/platform/pages'
import { call, ok } from '@/platform/request'
import { withQuery } from '@/platform/url'
import { cart } from '@/store/cart'
import type { Checkout } from './checkout'

interface About {
  liveid: string
  fromCart: boolean
  /** Who buys, for goods that ask for it. */
  buyer: { name: string; id_card: string }
}

const myOrders = '/pages/user/order/order'

/** Places one order a shop and leads on to paying for them. */
export function useSubmit(
  { choices, priced, price, renewUser, isFree }: Checkout,
  { liveid, fromCart, buyer }: About,
) {
  const onTop = useOnTop()

  /**
   * Without an answer nobody knows whether the orders are there. The same words again bring the same orders, so nothing
   * is changed until there is an answer.
   */
  async function place(words: Send<'POST /corvex/order/addOrder'>) {
    for (;;) {
      const reply = await call('POST /corvex/order/addOrder', words)
      if (reply.code !== undefined || reply.told || !onTop()) return reply
      const again = { content: '网络不给力，订单可能已经提交', confirmText: '重试', cancelText: '查看订单' }
      if (!(await ask(again))) return void replacePage(myOrders)
    }
  }

  /** Deductions have covered everything. Whether that holds, the order's page tells. */
  async function settle(orders: PayableOrder[], token: string) {
    ok(await settleCovered(orders, token))
    if (onTop()) await showPaid({ ...paymentFor(orders), order_type: 'order' }, orders, isFree.value)
  }

  return useOnce(async () => {
    const { type, ...deductions } = choices
    const { totals, address, token, shops } = priced
    if (choices.is_use_red && Number(totals.allsub) > 0) return msg('消费券余额不足', 3000)
    if (!totals.allnum || totals.allsub === 0 || Number(totals.allsub) < 0) return msg('订单异常')
    if (!type && !address.id) return msg('请填写地址')

    const lists = shops.map(({ shop_id, remarks, products }) => ({
      shop_id,
      remarks,
      coupon_id: 0 as const,
      products: products.map(({ id, number, sku, freight_id }) => ({
        goods_id: id,
        number,
        sku_id: sku.id,
        freight_id,
        ...buyer,
      })),
    }))
    const reply = await place({
      order: { lists, address_id: type ? '' : address.id! },
      token,
      liveid,
      dispatch_type: type,
      is_use_vouchers: 0,
      ...deductions,
    })
    if (!reply) return
    // A refusal may be about prices or vouchers, which are asked for anew.
    if (!ok(reply)) return reply.code === 0 && Promise.all([price(), renewUser()])
    if (fromCart) cart.drop(lists.flatMap(shop => shop.products.map(({ sku_id }) => sku_id)))
    const { token: payment, list } = reply.data
    if (!Number(totals.allsub)) return settle(list, payment)
    void renewUser()
    if (!onTop()) return msg('订单已提交，请在我的订单中支付')
    // The way back leads to the orders that are there now: from here they would be placed once more.
    const cashier = { token: payment, data: list, isFree: isFree.value }
    await replacePage(withQuery('/pages/user/money/pay', cashier), myOrders)
  })
}
