import Big from 'big.js'
import { randomInt } from 'node:crypto'
import type { World } from '..'
import type { Checkout, PlacedShop } from '../../../src/api/order'
import { freeShop } from '../../../src/api/shop'
import { refuse } from '../../outcome'
import { addressesOf } from '../people/addresses'
import { checkAge } from '../people/identity'
import { type Bill, calculate, costOf, nameOf, type Parcel, rowsOf, type Wish } from './bill'
import { cheapest, takeStock } from '../goods/goods'
import { type Account, book } from '../money/ledger'
import { type Order, place, postal } from './orders'
import { honour, mustEqual, quote } from './quotes'
import { shopById } from '../merchants/shops'

const priceTag = ({ left, coupons, vouchers, parcels }: Bill) =>
  [left, coupons, vouchers, ...parcels.map(({ coupon }) => coupon?.id)].join()

export const noAddress = { id: 0, name: '', mobile: '', province: '', city: '', district: '', address: '' }

/** An address that is gone gives way to the default one. */
export const withAddress = <W extends { address_id?: number | '' }>(
  world: World,
  user: number,
  wish: W,
): W =>
  addressesOf(world, user).some(({ id }) => id === wish.address_id)
    ? wish
    : { ...wish, address_id: undefined }

export function preview(world: World, user: number, wish: Wish): Checkout {
  const bill = calculate(world, user, withAddress(world, user, wish))
  return {
    token: quote(world, priceTag(bill)),
    addressData: bill.address ?? noAddress,
    orderData: {
      lists: bill.parcels.map(({ shop_id, lines, freight, sum, discount, coupon }) => ({
        shop_id,
        shop_name: shopById(world, shop_id)!.shopname,
        products: lines.map(({ goods, sku, number, price }) => ({
          id: goods.id,
          shop_id,
          title: goods.title,
          image: sku.thumbnail,
          sku: { id: sku.id, price, difference: sku.difference },
          number,
          freight_id: 0,
          min_price: cheapest(goods).price,
        })),
        freight: { price: freight.toFixed(2) },
        order_price: sum.toFixed(2),
        discount_price: discount.toFixed(2),
        coupon: coupon ? [{ ...coupon, choice: 1 }] : [],
      })),
      statis: {
        allnum: wish.data.reduce((count, { number }) => count + number, 0),
        allsub: bill.left.toFixed(2),
        use_redpacket: bill.vouchers.toFixed(2),
        use_coupons: bill.coupons.toFixed(2),
      },
    },
  }
}

/** Places one order a shop. */
export const submit = (
  world: World,
  user: number,
  token: string,
  shops: PlacedShop[],
  how: Omit<Wish, 'data'>,
) =>
  honour(world, token, [user, shops, how], shown => {
    const products = shops.flatMap(shop => shop.products)
    const bill = calculate(world, user, { ...how, data: products })
    if (!how.dispatch_type && !bill.address) refuse('请填写地址')
    mustEqual(priceTag(bill), shown)
    if (how.is_use_red && bill.left.gt(0)) refuse('消费券余额不足')
    const lines = bill.parcels.flatMap(parcel => parcel.lines)
    const restricted = new Set(lines.filter(({ goods }) => goods.is_verify_card).map(({ goods }) => goods.id))
    for (const product of products) if (restricted.has(product.goods_id)) checkAge(world, product)

    takeStock(world, products)
    return bill.parcels.map(parcel => {
      const remarks = shops.find(({ shop_id }) => shop_id === parcel.shop_id)?.remarks ?? ''
      return placeParcel(world, bill, parcel, {
        user,
        token,
        remarks,
        about: { liveid: how.liveid ?? '', coupon: parcel.coupon?.id },
        ...goesTo(bill, how),
      })
    })
  })

/** Where it goes, or the code that it is picked up with. */
const goesTo = ({ address }: Bill, { dispatch_type }: Omit<Wish, 'data'>) =>
  dispatch_type ? { verifycode: String(randomInt(1e11, 1e12)) } : { address: postal(address!) }

function placeParcel(
  world: World,
  bill: Bill,
  parcel: Parcel,
  placed: Pick<Order<'goods'>, 'user' | 'token' | 'remarks' | 'about'> & Partial<Order<'goods'>>,
) {
  const { shop_id, lines, sum, surcharge, freight, discount } = parcel
  const coupons = shop_id === freeShop ? bill.coupons : Big(0)
  const vouchers = bill.vouchers.gt(0) ? costOf(parcel) : Big(0)
  const price = costOf(parcel).minus(coupons).minus(vouchers)
  const post = price.lt(freight) ? price : freight
  const rows = rowsOf(world, lines, {
    actual_payment: price.minus(post),
    freight_price: post,
    redpacket_price: vouchers,
    free_coupon: coupons,
    discount_price: discount,
  })
  const order = place(world, {
    ...placed,
    type: 'goods',
    title: nameOf(rows),
    shop_id,
    rows,
    pay: {
      order_price: sum.minus(coupons).toFixed(2),
      freight_price: freight.toFixed(2),
      discount_price: discount.toFixed(2),
      redpacket_price: vouchers.toFixed(2),
      coupons_price: coupons.toFixed(2),
      supplier_freight_price: surcharge.toFixed(2),
      price: price.toFixed(2),
    },
  })
  spend(world, order, 'green_point', vouchers)
  spend(world, order, 'free_coupon', coupons)
  return order
}

/** What an order is paid with besides money. */
export const spend = (world: World, { user, order_no: ref }: Order, account: Account, amount: Big) =>
  amount.gt(0) && book(world, { user, account, amount: amount.neg(), kind: 'order', title: '订单抵扣', ref })
