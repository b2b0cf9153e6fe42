import type { Flag } from '@/api'
import type { Checkout, CheckoutItem } from '@/api/order'
import type { PayableOrder } from '@/api/pay'
import type { Link } from '@/pages'
import { call, type Refused, type Reply } from '@/platform/request'
import { skusToday } from '@/store/cart'
import { user } from '@/store/user'
import type { Priced } from './checkout'
import { placedShops } from './placed'

export interface Choices {
  /** 0 by express, 1 picked up. */
  type: Flag
  is_use_red: Flag
  is_use_vouchers: Flag
  is_use_free_coupon: Flag
}

/** What is bought, and how the server prices and places it. */
export interface Terms {
  readonly skus: number[]
  /** Chosen from the start. */
  start?: Partial<Choices>
  price: (choices: Choices, address_id?: number) => Promise<Reply<Checkout>>
  /** Gives the submission. Made once more, it brings the same orders. */
  place: (priced: Priced, choices: Choices) => () => Promise<Reply<{ token: string; list: PayableOrder[] }>>
  /** Takes out what has sold out or gone meanwhile, should that still matter by then. Gives the SKUs concerned. */
  sift?: (matters: () => boolean) => Promise<number[]>
  /** Why it can't be submitted like that. */
  objection?: (priced: Priced, choices: Choices) => string | undefined
  /** Where the orders are listed, and what leads there is called. */
  orders: Link
  ordersName: string
  /** Where somebody is led who needs another address. */
  addressFor: (refusal: Refused) => Link | undefined
}

/** What the phone remembers of an order goes by these names. */
export const namesOf = ({ skus, orders }: Terms) => skus.map(sku => `${user.id} ${orders} ${sku}`)

/** What is left of each item, as far as the shops can be asked. */
async function leftOf(items: CheckoutItem[]) {
  const ids = [...new Set(items.map(({ goods_id }) => goods_id))]
  const today = new Map(await Promise.all(ids.map(async id => [id, await skusToday(id)] as const)))
  return items.map(({ goods_id, sku_id, number }) => {
    const skus = today.get(goods_id)
    return skus ? Math.min(number, skus.find(({ id }) => id === sku_id)?.stock ?? 0) : number
  })
}

interface About {
  liveid: string
  /** Who buys, for goods that ask for it. */
  buyer: { name: string; id_card: string }
}

export const mallTerms = (items: CheckoutItem[], { liveid, buyer }: About): Terms => ({
  get skus() {
    return items.map(({ sku_id }) => sku_id)
  },
  async sift(matters) {
    const asked = [...items]
    const left = await leftOf(asked)
    const scarce = asked.filter((item, index) => left[index]! < item.number)
    if (!scarce.length || !matters()) return []
    asked.forEach((item, index) => (item.number = left[index]!))
    items.splice(0, items.length, ...asked.filter(({ number }) => number))
    return scarce.map(({ sku_id }) => sku_id)
  },
  price: ({ type, ...deductions }, address_id) =>
    call('POST /corvex/order/getOrderGoodsList', {
      data: items,
      address_id,
      dispatch_type: type,
      ...deductions,
    }),
  place({ shops, address, token }, { type, ...deductions }) {
    const lists = placedShops(shops, () => buyer)
    const order = { lists, address_id: type ? ('' as const) : address.id! }
    const words = { order, token, liveid, dispatch_type: type, ...deductions }
    return () => call('POST /corvex/order/addOrder', words)
  },
  // Vouchers pay for everything or nothing.
  objection: ({ totals }, { is_use_red }) =>
    is_use_red && Number(totals.allsub) > 0 ? '消费券余额不足' : undefined,
  orders: '/pages/user/order/order',
  ordersName: '商城订单',
  addressFor: ({ code }) => (code === 0 ? '/pages/user/address/address?source=1' : undefined),
})
