/*
 * Prices group purchases, previews them and turns them into orders. The preview and the submission
 * both run calculate, which settles the terms of the lines, checks the limits and works out what
 * red packets and vouchers pay. The preview quotes these amounts under a token; the submission
 * calculates again and must arrive at the same ones before it takes stock, places the orders and
 * spends the deductions. groupOrder builds the body of an order and serves the demo purchases too.
 */
import Big from 'big.js'
import type { World } from '..'
import type { GroupDeductions, GroupItem, PlacedGroupShop } from '../../../src/api/groups'
import type { Checkout, CheckoutShop } from '../../../src/api/order'
import { refuse } from '../../outcome'
import { takeStock } from '../goods/goods'
import { shopById } from '../merchants/shops'
import { balance } from '../money/ledger'
import { type Line, lineOf, nameOf, rowsOf, split } from '../orders/bill'
import { noAddress, spend, withAddress } from '../orders/checkout'
import { place, postal } from '../orders/orders'
import { honour, mustEqual, quote } from '../orders/quotes'
import { shippingAddress } from '../people/addresses'
import { groupPrice, ladderPrice, offerOf } from './offers'
import { checkLimit, type GroupSubject, joinable } from './teams'
import { sumOf } from '../money/sums'

type Wish = GroupDeductions & { data: GroupItem[]; address_id?: number }

/** How many per cent of the goods' price red packets may pay. */
const share = 10

/** What is bought, and in which team. Whoever joins one pays its price, whatever else was wished for. */
function termsOf(world: World, user: number, { goods_id, groups_id, ladder_id, type }: GroupItem) {
  const offer = offerOf(goods_id) ?? refuse('该商品没有拼团活动')
  if (type === 'alone') {
    if (!offer.alone) refuse('该商品只能拼团购买')
    // Drops whatever team was named, so that an order bought alone never points to one.
    return { type, people_num: 1, groups_id: 0 } satisfies GroupSubject
  }
  const team = groups_id ? joinable(world, groups_id, goods_id, user) : undefined
  if (groups_id && !team) refuse('该团已满员、已结束或您已参与，请重新选择')
  // The team's own step goes first, even if it has none; the wished ladder_id counts only for a
  // new team. Number turns a null into 0.
  const ladder = team ? team.ladder : offer.ladder.find(({ id }) => id === Number(ladder_id))
  if (offer.ladder.length && !ladder) refuse('请选择阶梯拼团人数')
  const people_num = ladder?.people_num ?? offer.people_num
  return { type: ladder ? 'ladder' : 'group', people_num, ladder, groups_id } satisfies GroupSubject
}

/** Several lines may name the same goods. */
function checkLimits(world: World, user: number, items: GroupItem[]) {
  // Adds up before checking, or three lines of 2 would each pass a limit of 2 although they make
  // 6. Lines bought alone stay out of the sum.
  const wanted = new Map<number, number>()
  for (const { goods_id, number, type } of items)
    if (type !== 'alone') wanted.set(goods_id, (wanted.get(goods_id) ?? 0) + number)
  for (const [goods_id, number] of wanted) checkLimit(world, user, goods_id, number)
}

/** Each line becomes an order of its own: teams fill at different times. */
function calculate(world: World, user: number, wish: Wish) {
  const address = shippingAddress(world, user, wish.address_id)
  const { data = [] } = wish
  const lines = data.map(item => {
    const line = lineOf(world, { ...item, sku_id: item.sku_id ?? 0 })
    const about = termsOf(world, user, item)
    const { price: alone } = line.sku
    const together = groupPrice(line.sku)
    // At 100.00 alone and 90.00 together, a ladder step lowers the 90.00 further, not the 100.00.
    // The group price before the ladder is kept as well, since the preview shows it.
    const price =
      about.type === 'alone' ? alone : about.ladder ? ladderPrice(together, about.ladder) : together
    return { ...line, price, together, about, sum: Big(price).times(line.number) }
  })
  if (!lines.length) refuse('请选择商品')
  checkLimits(world, user, data)
  const goods = sumOf(lines, ({ sum }) => sum)
  const total = sumOf(lines, ({ goods }) => goods.freight).plus(goods)
  const spendable = (account: 'dz_redpacket' | 'green_point', most: Big) => {
    const there = Big(balance(world, user, account))
    return there.lt(most) ? there : most
  }
  // Red packets pay towards the goods but not the freight, and the share is rounded down so that
  // it never exceeds its per cent: goods at 45.67 allow 4.56, not 4.57.
  const red = wish.is_use_red
    ? spendable('dz_redpacket', goods.times(share).div(100).round(2, Big.roundDown))
    : Big(0)
  // Comes after the red packets, because vouchers may cover all that these leave, freight
  // included.
  const vouchers = wish.is_use_vouchers ? spendable('green_point', total.minus(red)) : Big(0)
  return { address, lines, red, vouchers, left: total.minus(red).minus(vouchers) }
}

type Bill = ReturnType<typeof calculate>

/**
 * Holds all three amounts, so that a shift from red packets to vouchers shows even when the sum
 * left to pay stays the same.
 */
const priceTag = ({ left, red, vouchers }: Bill) => [left, red, vouchers].join()

export function previewGroup(world: World, user: number, wish: Wish): Checkout {
  const bill = calculate(world, user, withAddress(world, user, wish))
  const shops = [...new Set(bill.lines.map(({ goods }) => goods.shop_id))]
  // The count can read the wished lines without a fallback, as calculate has already refused an
  // empty list.
  return {
    token: quote(world, priceTag(bill)),
    addressData: bill.address ?? noAddress,
    orderData: {
      lists: shops.map(shop => shopLines(world, shop, bill)),
      statis: {
        allnum: wish.data.reduce((count, { number }) => count + number, 0),
        allsub: bill.left.toFixed(2),
        use_redpacket: bill.red.toFixed(2),
        use_vouchers: bill.vouchers.toFixed(2),
        use_coupons: '0.00',
      },
    },
  }
}

function shopLines(world: World, shop_id: number, bill: Bill): CheckoutShop {
  const lines = bill.lines.filter(({ goods }) => goods.shop_id === shop_id)
  const price = sumOf(lines, ({ sum }) => sum)
  const freight = sumOf(lines, ({ goods }) => goods.freight)
  // Each product shows the group price before any ladder, whereas order_price adds up what the
  // lines really cost, by their step or alone.
  return {
    shop_id,
    shop_name: shopById(world, shop_id)!.shopname,
    products: lines.map(({ goods, sku, number, together, about }) => ({
      id: goods.id,
      shop_id,
      title: goods.title,
      image: sku.thumbnail,
      sku: { id: sku.id, price: together, market_price: sku.price, difference: sku.difference },
      number,
      freight_id: 0,
      min_price: together,
      groupType: about.type,
      ladder: about.ladder,
      groups_id: about.groups_id,
    })),
    freight: { price: freight.toFixed(2), name: freight.gt(0) ? '普通快递' : '包邮' },
    order_price: price.toFixed(2),
    number: lines.reduce((sum, { number }) => sum + number, 0),
    sub_price: price.plus(freight).toFixed(2),
  }
}

export const submitGroup = (
  world: World,
  user: number,
  token: string,
  shops: PlacedGroupShop[],
  how: Omit<Wish, 'data'>,
) =>
  honour(world, token, [user, shops, how], shown => {
    // A ladder purchase goes back to being a group one here; termsOf finds the step again from the
    // team or the ladder_id.
    const items = shops
      .flatMap(({ products }) => products)
      .map(({ groupType, ...item }): GroupItem => ({
        ...item,
        type: groupType === 'alone' ? 'alone' : 'group',
      }))
    const bill = calculate(world, user, { ...how, data: items })
    // The preview can do with a placeholder for the address, but an order can't.
    const address = bill.address ?? refuse('请填写地址')
    // Must stand before stock is taken, so that a changed price is refused while the shelves are
    // still untouched.
    mustEqual(priceTag(bill), shown)
    takeStock(
      world,
      bill.lines.map(({ sku, number }) => ({ sku_id: sku.id, number })),
    )
    // Freight counts in the weight, since vouchers may pay for it: goods at 90.00 with freight of
    // 10.00 weigh 100.00.
    const weights = bill.lines.map(({ sum, goods }) => sum.plus(goods.freight))
    const reds = split(bill.red, weights)
    // What red packets leave of each, so that no order is covered by more than it costs.
    const vouchers = split(
      bill.vouchers,
      weights.map((weight, index) => weight.minus(reds[index]!)),
    )
    // Lines, red packets and vouchers are matched by their index, so none of the three lists may
    // be sorted or filtered on the way here.
    return bill.lines.map((line, index) => {
      const remarks = shops.find(({ shop_id }) => shop_id === line.goods.shop_id)?.remarks ?? ''
      const [red, voucher] = [Big(reds[index]!), Big(vouchers[index]!)]
      const order = place(world, {
        user,
        token,
        remarks,
        address: postal(address),
        ...groupOrder(world, line, line.about, red, voucher),
      })
      // Booked for each order with its own share, not once for the whole bill, so that the order
      // carries what was spent on it.
      spend(world, order, 'dz_redpacket', red)
      spend(world, order, 'green_point', voucher)
      return order
    })
  })

/** What an order of one line says, less what isn't paid in money. */
export function groupOrder(world: World, line: Line, about: GroupSubject, red = Big(0), vouchers = Big(0)) {
  const discount = red.plus(vouchers)
  const { goods, price, number } = line
  const sum = Big(price).times(number)
  const left = sum.plus(goods.freight).minus(discount)
  // Deductions use up the goods before the freight. Goods at 20.00 with freight of 8.00 and 23.00
  // off leave 5.00, all of it freight; with 10.00 off, 18.00 are left, 8.00 as freight and 10.00
  // for the goods.
  const post = left.lt(goods.freight) ? left : Big(goods.freight)
  // In this call redpacket_price carries the vouchers and discount_price the red packets; the row
  // built from it then gets the sum of both as its discount_price.
  const [row] = rowsOf(world, [line], {
    actual_payment: left.minus(post),
    freight_price: post,
    redpacket_price: vouchers,
    free_coupon: 0,
    discount_price: red,
  })
  const rows = [
    {
      ...row!,
      discount_price: discount.toFixed(2),
      ...(red.gt(0) && { spent_redpacket: red.toFixed(2) }),
    },
  ]
  return {
    type: 'groups' as const,
    about,
    title: nameOf(rows),
    shop_id: goods.shop_id,
    rows,
    pay: {
      order_price: sum.toFixed(2),
      freight_price: goods.freight,
      discount_price: discount.toFixed(2),
      price: left.toFixed(2),
    },
  }
}
