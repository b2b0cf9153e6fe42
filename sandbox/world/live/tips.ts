import Big from 'big.js'
import type { World } from '..'
import { type Giver, mostCoins } from '../../../src/api/live'
import { refuse } from '../../outcome'
import { nextId, now } from '../clock'
import { book, wholeFen } from '../money/ledger'
import { sumOf } from '../money/sums'
import { type Order, place } from '../orders/orders'
import { personById } from '../people/people'
import { gifts } from './gifts'
import { ownerOf, type Room } from './lives'

/** A gift that somebody has given in a live room. */
export interface Tip {
  id: number
  room: number
  user: number
  gift: number
  quantity: number
  /** What it cost. */
  coins: number
  createtime: number
}

/** Coins for a yuan. */
const rate = 10

/** Coins wait to be paid for like everything else. */
export function orderCoins(world: World, user: number, amount: unknown) {
  const price = wholeFen(amount)
  if (price.lt(1) || !price.eq(price.round())) refuse('充值金额须为整数元，最低1元')
  if (price.gt(mostCoins)) refuse(`单次最多充值${mostCoins}元`)
  const title = `充值${price.times(rate).toFixed()}Dov币`
  return place(world, { type: 'recharge', about: null, user, title, pay: { price: price.toFixed(2) } })
}

export const grantCoins = (world: World, { user, title, pay, order_no: ref }: Order) =>
  book(world, { user, account: 'coins', amount: Big(pay.price).times(rate), kind: 'recharge', title, ref })

/** What a gift brings the shop, in yuan. */
export const worthOf = ({ coins }: Pick<Tip, 'coins'>) => Big(coins).div(rate)

/** The giver's coins become money of the shop's owner, who finds each gift in the log of their balance. */
export function give(world: World, room: Room, user: number, id: number, quantity: number) {
  const gift = gifts.find(gift => gift.id === id) ?? refuse('没有这个礼物')
  if (!Number.isInteger(quantity) || quantity < 1 || quantity > 99) refuse('一次最多送99个')
  const coins = gift.price * quantity
  const tip: Tip = {
    ...{ id: nextId(world), room: room.id, user, gift: id, quantity, coins },
    createtime: now(world),
  }
  const about = { kind: 'tip', title: `直播礼物 ${gift.name}`, ref: String(tip.id) } as const
  book(world, { ...about, user, account: 'coins', amount: -coins })
  book(world, { ...about, user: ownerOf(world, room), account: 'money', amount: worthOf(tip) })
  world.tips.push(tip)
  return gift
}

/** What was given in the rooms of a shop. */
export const tipsFor = (world: World, shop: number) => {
  const rooms = world.lives.filter(({ shop_id }) => shop_id === shop).map(({ id }) => id)
  return world.tips.filter(({ room }) => rooms.includes(room))
}

/** Who has given most in a room. */
export function ranking(world: World, room: number): Giver[] {
  const tips = world.tips.filter(tip => tip.room === room)
  return [...new Set(tips.map(({ user }) => user))]
    .map(user => {
      const { avatar = '', nickname = '' } = personById(world, user) ?? {}
      const total = sumOf(
        tips.filter(tip => tip.user === user),
        ({ coins }) => coins,
      )
      return { avatar, anchor_name: nickname, total_gold: total.toNumber() }
    })
    .sort((a, b) => b.total_gold - a.total_gold)
    .slice(0, 20)
}
