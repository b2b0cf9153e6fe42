import type { Flag } from '@/api'
import type { Checkout, CheckoutItem } from '@/api/order'
import type { PayableOrder } from '@/api/pay'
import type { Link } from '@/pages'
import { call, type Refused, type Reply } from '@/platform/request'
import type { Priced } from './checkout'

export interface Choices {
  /** 0 by express, 1 picked up. */
  type: Flag
  is_use_red: Flag
  is_use_vouchers: Flag
  is_use_free_coupon: Flag
}

/** What is bought, and how the server prices and places it. */
export interface Terms {
  skus: number[]
  /** Chosen from the start. */
  start?: Partial<Choices>
  price: (choices: Choices, address_id?: number) => Promise<Reply<Checkout>>
  /** Gives the submission. Made once more, it brings the same orders. */
  place: (priced: Priced, choices: Choices) => () => Promise<Reply<{ token: string; list: PayableOrder[] }>>
  /** Why it can't be submitted like that. */
  objection?: (priced: Priced, choices: Choices) => string | undefined
  /** Where the orders are listed. */
  orders: Link
  /** Where somebody is led who needs another address. */
  addressFor: (refusal: Refused) => Link | undefined
}

interface About {
  liveid: string
  /** Who buys, for goods that ask for it. */
  buyer: { name: string; id_card: string }
}

export const mallTerms = (items: CheckoutItem[], { liveid, buyer }: About): Terms => ({
  skus: items.map(({ sku_id }) => sku_id),
  price: ({ type, ...deductions }, address_id) =>
    call('POST /corvex/order/getOrderGoodsList', {
      data: items,
      address_id,
      dispatch_type: type,
      ...deductions,
    }),
  place({ shops, address, token }, { type, ...deductions }) {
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
    const order = { lists, address_id: type ? ('' as const) : address.id! }
    const words = { order, token, liveid, dispatch_type: type, ...deductions }
    return () => call('POST /corvex/order/addOrder', words)
  },
  // Vouchers pay for everything or nothing.
  objection: ({ totals }, { is_use_red }) =>
    is_use_red && Number(totals.allsub) > 0 ? '消费券余额不足' : undefined,
  orders: '/pages/user/order/order',
  addressFor: ({ code }) => (code === 0 ? '/pages/user/address/address?source=1' : undefined),
})
