import Big from 'big.js'
import type { World } from '..'
import type { RechargeGoods } from '../../../src/api/stored'
import { refuse } from '../../outcome'
import { tell } from '../chat/notices'
import type { Account } from '../money/ledger'
import { book } from '../money/ledger'
import type { Store } from '../merchants/stores'
import { storeById } from '../merchants/stores'
import type { Order } from '../orders/orders'
import { place } from '../orders/orders'
import { hasLeft, personById } from '../people/people'
import { inviterOf } from '../people/relations'

/** An offer that somebody has taken, and who gets what it brings. */
export interface StoredSubject {
  shop_id: number
  offer: RechargeGoods
  earner: number
}

const amounts = [100, 300, 500, 1000, 2000]

/** What a store sells ahead: the more, the more comes with it. */
export const offersOf = ({ id, free_coupon_rate }: Store): RechargeGoods[] =>
  amounts.map((money, index) => ({
    id: id * 10 + index,
    money: money.toFixed(2),
    weight: index + 1,
    goods_coupon_rate: 2 + index * 2,
    green_point_rate: 5 + index * 2.5,
    free_coupon_rate,
  }))

export function orderStored(world: World, user: number, store: Store, goods_id: number, earner = user) {
  const offer = offersOf(store).find(({ id }) => id === goods_id) ?? refuse('请选择充值金额')
  const title = `${store.shopname}储值`
  const about = { shop_id: store.id, offer, earner }
  return place(world, { type: 'stored', about, user, title, pay: { price: offer.money } })
}

/** What whoever has shared the offers gets in vouchers. */
const sharedPercent = 5

/** What comes with the value, by the account that it goes to. */
export const bonuses = ({ about: { offer } }: Order<'stored'>) => {
  const share = (rate: number) => Big(offer.money).times(rate).div(100).toFixed(2)
  return {
    green_point: share(offer.goods_coupon_rate),
    dz_redpacket: share(offer.green_point_rate),
    free_coupon: share(offer.free_coupon_rate),
  } satisfies Partial<Record<Account, string>>
}

/** Where the one who was to have it has left meanwhile, it is the payer's. */
function earnerOf(world: World, { about: { earner }, user, title }: Order<'stored'>) {
  if (!hasLeft(personById(world, earner)!)) return earner
  tell(world, user, 'notice', '储值已存入您的账户', `您填写的账户已注销，${title}已存入您自己的账户。`)
  return user
}

export function grantStored(world: World, order: Order<'stored'>) {
  const { pay, title, order_no: ref } = order
  const entry = { user: earnerOf(world, order), title, ref }
  book(world, { ...entry, account: 'stored', amount: pay.price, kind: 'recharge' })
  for (const [account, amount] of Object.entries(bonuses(order)))
    if (Number(amount)) book(world, { ...entry, account: account as Account, amount, kind: 'gift' })
  const sharer = inviterOf(world, order.user)
  if (!sharer) return
  const reward = Big(pay.price).times(sharedPercent).div(100)
  book(world, {
    user: sharer.id,
    account: 'green_point',
    amount: reward,
    kind: 'gift',
    title: '分享充值奖励',
    ref,
  })
}

export const shopOf = (world: World, { about }: Order<'stored'>) => storeById(world, about.shop_id)!
