import Big from 'big.js'
import type { World } from '..'
import type { Flag } from '../../../src/api'
import type { CheckoutItem, Deductions } from '../../../src/api/order'
import { freeShop, ownShop } from '../../../src/api/shop'
import { refuse } from '../../outcome'
import { shippingAddress } from '../people/addresses'
import { nextId } from '../clock'
import { bestSaving, type Saving } from '../coupons/savings'
import { cheapest, type Goods, goodsById, type Sku } from '../goods/goods'
import { type Account, balance } from '../money/ledger'
import type { Row } from './orders'
import { sumOf } from '../money/sums'

/** What somebody wants to buy, and how. */
export interface Wish extends Deductions {
  data: CheckoutItem[]
  address_id?: number | ''
  /** 1 when it is picked up. */
  dispatch_type?: Flag
  /** The live room that led to it. */
  liveid?: string
}

export interface Line {
  goods: Goods
  sku: Sku
  number: number
  price: string
}

/** What one shop sends, and what the buyer's coupon takes off it. */
export interface Parcel extends Saving {
  shop_id: number
  lines: Line[]
  /** The goods, and what the free mall adds for a far-off address. */
  sum: Big
  surcharge: number
}

const lineSum = ({ price, number }: Pick<Line, 'price' | 'number'>) => Big(price).times(number)

/** What is to pay for it, in whatever way. */
export const costOf = ({ sum, freight, discount }: Parcel) => sum.plus(freight).minus(discount)

const farOff = /^(新疆|西藏|青海|宁夏|甘肃|内蒙古|海南)/

/** What the free mall adds for an address that begins with this province. */
export const surchargeFor = (province = '') => (farOff.test(province) ? 5 : 0)

/** Works out all prices anew each time. What the phone says about them counts for nothing. */
export function calculate(world: World, user: number, wish: Wish) {
  const address = shippingAddress(world, user, wish.address_id || undefined)
  const { data = [] } = wish
  if (new Set(data.map(({ sku_id }) => sku_id)).size < data.length) refuse('同一规格请合并数量')
  const shops = new Map<number, Line[]>()
  for (const item of data) {
    const line = lineOf(world, item)
    shops.set(line.goods.shop_id, [...(shops.get(line.goods.shop_id) ?? []), line])
  }
  if (!shops.size) refuse('请选择商品')
  const parcels = [...shops].map(([shop_id, lines]): Parcel => {
    const freight = wish.dispatch_type ? 0 : Math.max(...lines.map(({ goods }) => Number(goods.freight)))
    const surcharge = shop_id === freeShop && !wish.dispatch_type ? surchargeFor(address?.province) : 0
    const sum = sumOf(lines, lineSum).plus(surcharge)
    return { shop_id, lines, sum, surcharge, ...bestSaving(world, user, shop_id, sum, Big(freight)) }
  })

  const total = sumOf(parcels, costOf)
  const free = parcels.find(({ shop_id }) => shop_id === freeShop)
  const spend = (account: Account, wanted: Big) => {
    const there = Big(balance(world, user, account))
    return wanted.lt(there) ? wanted : there
  }
  const coupons = wish.is_use_free_coupon && free ? spend('free_coupon', free.sum) : Big(0)
  const vouchers = wish.is_use_red && shops.has(ownShop) && !free ? spend('green_point', total) : Big(0)
  return { address, parcels, coupons, vouchers, left: total.minus(coupons).minus(vouchers) }
}

export type Bill = ReturnType<typeof calculate>

export function lineOf(world: World, { goods_id, sku_id, number }: CheckoutItem): Line {
  const goods = goodsById(world, goods_id)
  const sku = goods?.skus.find(sku => sku.id === sku_id)
  if (!goods?.listed || !sku) return refuse('商品已下架')
  if (!Number.isInteger(number) || number < 1) refuse('购买数量不正确')
  return { goods, sku, number, price: (goods.shop_id === freeShop ? cheapest(goods) : sku).price }
}

/** Parts of an amount by weight, which add up to it to the cent. */
export function split(amount: Big.BigSource, weights: Big.BigSource[]) {
  let left = Big(amount)
  let weight = sumOf(weights, part => part)
  return weights.map(part => {
    const share = weight.eq(0) ? left : left.times(part).div(weight).round(2)
    left = left.minus(share)
    weight = weight.minus(part)
    return share.toFixed(2)
  })
}

/** What covers an order: money for the goods and for their freight, vouchers, free coupons, and what is taken off. */
export type Means = Record<
  'actual_payment' | 'freight_price' | 'redpacket_price' | 'free_coupon' | 'discount_price',
  Big.BigSource
>

/** The lines of an order, each with its share of that. Only money earns red packets. */
export function rowsOf(world: World, lines: Line[], means: Means): Row[] {
  const { discount_price, ...paid } = means
  const sums = lines.map(lineSum)
  const discounts = split(discount_price, sums)
  const weights = sums.map((sum, index) => Math.max(0, Number(sum.minus(discounts[index]!))))
  const shares = Object.entries(paid).map(([name, amount]) => [name, split(amount, weights)] as const)
  const money = Big(paid.actual_payment).plus(paid.freight_price)
  const others = sumOf([paid.redpacket_price, paid.free_coupon, discount_price], amount => amount)
  return lines.map(({ goods, sku, number, price }, index) => ({
    id: nextId(world),
    goods_id: goods.id,
    sku_id: sku.id,
    image: sku.thumbnail,
    title: goods.title,
    difference: sku.difference.join(' '),
    price,
    number,
    discount_price: discounts[index]!,
    dz_redpacket: split(Big(sku.dz_redpacket).times(number), [money, others])[0]!,
    ...(Object.fromEntries(shares.map(([name, parts]) => [name, parts[index]!])) as Record<
      keyof typeof paid,
      string
    >),
  }))
}

export const nameOf = ([first, ...others]: Row[]) =>
  others.length ? `${first!.title}等${others.length + 1}件商品` : first!.title
