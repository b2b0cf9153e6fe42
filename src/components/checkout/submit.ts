import type { PayableOrder } from '@/api/pay'
import { paymentFor, settleCovered, showPaid } from '@/components/order/paid'
import { msg, to } from '@/corvex'
import { useOnce } from '@/forms/once'
import { call, ok } from '@/platform/request'
import { cart } from '@/store/cart'
import type { Checkout } from './checkout'

interface About {
  liveid: string
  fromCart: boolean
  /** Who buys, for goods that ask for it. */
  buyer: { name: string; id_card: string }
}

/** Places one order a shop and leads on to paying for them. */
export const useSubmit = (
  { ways, priced, price, renewUser, isFree }: Checkout,
  { liveid, fromCart, buyer }: About,
) =>
  useOnce(async () => {
    const { type, ...deductions } = ways
    const { totals, address, token, shops } = priced
    if (ways.is_use_red && Number(totals.allsub) > 0) return msg('消费券余额不足', 3000)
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
    const reply = await call('POST /corvex/order/addOrder', {
      order: { lists, address_id: type ? '' : address.id! },
      token,
      liveid,
      dispatch_type: type,
      is_use_vouchers: 0,
      ...deductions,
    })
    // A refusal may be about prices or vouchers, which are asked for anew. After a lost answer the same order is sent
    // once more.
    if (!ok(reply)) return reply.code === 0 && Promise.all([price(), renewUser()])
    if (fromCart) cart.ordered(lists.flatMap(shop => shop.products.map(({ sku_id }) => sku_id)))
    const { token: payment, list } = reply.data
    if (!Number(totals.allsub)) return settle(list, payment, isFree.value)
    void renewUser()
    await to('/pages/user/money/pay', { token: payment, data: list, isFree: isFree.value })
  })

/** Deductions have covered everything. Whether that holds, the order's page tells. */
async function settle(orders: PayableOrder[], token: string, isFree: boolean) {
  ok(await settleCovered(orders, token))
  await showPaid({ ...paymentFor(orders), order_type: 'order' }, orders, isFree)
}
