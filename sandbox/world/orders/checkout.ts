import Big from 'big.js'
import { randomBytes, randomInt } from 'node:crypto'
import type { World } from '..'
import type { Checkout, PlacedShop } from '../../../src/api/order'
import { freeShop } from '../../../src/api/shop'
import { refuse } from '../../outcome'
import { addressesOf } from '../people/addresses'
import { beside } from '../beside'
import { type Bill, calculate, nameOf, type Parcel, rowsOf, type Wish } from './bill'
import { cheapest, takeStock } from '../goods/goods'
import { type Account, book } from '../money/ledger'
import { type Order, place, postal } from './orders'
import { shopById } from '../merchants/shops'

/** What a shopper has been shown. */
interface Preview {
  price: string
  time: number
  /** What it led to. The same submission once more brings no second order. */
  sent?: { words: string; orders: Order[] }
}

const previewsOf = beside(() => new Map<string, Preview>())

const priceTag = ({ left, coupons, vouchers }: Bill) => [left, coupons, vouchers].join()

const noAddress = { id: 0, name: '', mobile: '', province: '', city: '', district: '', address: '' }

export function preview(world: World, user: number, wish: Wish): Checkout {
  // An address that is gone gives way to the default one.
  const known = addressesOf(world, user).some(({ id }) => id === wish.address_id)
  const bill = calculate(world, user, known ? wish : { ...wish, address_id: '' })
  const token = randomBytes(16).toString('hex')
  const previews = previewsOf(world)
  for (const [old, { time }] of previews) if (Date.now() - time > 7_200_000) previews.delete(old)
  previews.set(token, { price: priceTag(bill), time: Date.now() })
  return {
    token,
    addressData: bill.address ?? noAddress,
    orderData: {
      lists: bill.parcels.map(({ shop_id, lines, freight, sum }) => ({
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
        freight: { price: freight },
        order_price: sum.toFixed(2),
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

/** Places one order a shop: at the prices that the shopper has seen, or not at all. */
export function submit(
  world: World,
  user: number,
  token: string,
  shops: PlacedShop[],
  how: Omit<Wish, 'data'>,
) {
  const preview = previewsOf(world).get(token) ?? refuse('页面已过期，请核对后重新提交')
  const words = JSON.stringify([user, shops, how])
  if (preview.sent) {
    const { sent } = preview
    const again = sent.words === words && sent.orders.every(({ state }) => state === 'unpaid')
    return again ? sent.orders : refuse('订单已提交，请在我的订单中查看')
  }

  const products = shops.flatMap(shop => shop.products)
  const bill = calculate(world, user, { ...how, data: products })
  if (!how.dispatch_type && !bill.address) refuse('请填写地址')
  if (priceTag(bill) !== preview.price) refuse('价格有变动，请核对后重新提交')
  if (how.is_use_red && bill.left.gt(0)) refuse('消费券余额不足')
  const lines = bill.parcels.flatMap(parcel => parcel.lines)
  const nameless = new Set(products.filter(({ name, id_card }) => !name || !id_card).map(row => row.goods_id))
  if (lines.some(({ goods }) => goods.is_verify_card && nameless.has(goods.id)))
    refuse('请填写姓名和身份证号')

  takeStock(world, products)
  const orders = bill.parcels.map(parcel => {
    const remarks = shops.find(({ shop_id }) => shop_id === parcel.shop_id)?.remarks ?? ''
    return placeParcel(world, bill, parcel, {
      user,
      token,
      remarks,
      about: { liveid: how.liveid ?? '' },
      ...goesTo(bill, how),
    })
  })
  preview.sent = { words, orders }
  return orders
}

/** Where it goes, or the code that it is picked up with. */
const goesTo = ({ address }: Bill, { dispatch_type }: Omit<Wish, 'data'>) =>
  dispatch_type ? { verifycode: String(randomInt(1e11, 1e12)) } : { address: postal(address!) }

function placeParcel(
  world: World,
  bill: Bill,
  { shop_id, lines, sum, surcharge, freight }: Parcel,
  placed: Pick<Order<'goods'>, 'user' | 'token' | 'remarks' | 'about'> & Partial<Order<'goods'>>,
) {
  const coupons = shop_id === freeShop ? bill.coupons : Big(0)
  const vouchers = bill.vouchers.gt(0) ? sum.plus(freight) : Big(0)
  const price = sum.plus(freight).minus(coupons).minus(vouchers)
  const post = vouchers.gt(0) ? 0 : freight
  const rows = rowsOf(world, lines, {
    actual_payment: price.minus(post),
    freight_price: post,
    redpacket_price: vouchers,
    free_coupon: coupons,
  })
  const order = place(world, {
    ...placed,
    type: 'goods',
    title: nameOf(rows),
    shop_id,
    rows,
    pay: {
      order_price: sum.minus(coupons).toFixed(2),
      freight_price: freight,
      redpacket_price: vouchers.toFixed(2),
      coupons_price: coupons.toFixed(2),
      supplier_freight_price: surcharge.toFixed(2),
      price: price.toFixed(2),
    },
  })
  const spend = (account: Account, amount: Big) =>
    amount.gt(0) &&
    book(world, {
      user: order.user,
      account,
      amount: amount.neg(),
      kind: 'order',
      title: '订单抵扣',
      ref: order.order_no,
    })
  spend('green_point', vouchers)
  spend('free_coupon', coupons)
  return order
}
