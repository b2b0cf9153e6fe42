import Big from 'big.js'
import type { World } from '..'
import { refuse } from '../../outcome'
import { type Person, personByInviteCode } from '../people/people'
import { balance, book, wholeFen } from './ledger'

/** Who a merchant may give coupons to, by the ID that friends know them by. */
export function receiver(world: World, giver: Person, code: string) {
  const person = personByInviteCode(world, code) ?? refuse('没有找到这位用户，请核对ID')
  return person.id === giver.id ? refuse('不能转赠给自己') : person
}

/** What a gift comes to, once it may be made. */
export function giftOf(world: World, giver: Person, money: unknown) {
  const amount = wholeFen(money)
  return amount.gt(balance(world, giver.id, 'common_coupon')) ? refuse('优惠券余额不足') : amount
}

/** Both entries bear the receiver's number and name the other side. */
export function giveCoupons(world: World, giver: Person, to: Person, amount: Big) {
  const gift = { account: 'common_coupon', kind: 'transfer', ref: String(to.id) } as const
  book(world, { ...gift, user: giver.id, amount: amount.neg(), title: `转赠给${to.nickname}` })
  book(world, { ...gift, user: to.id, amount, title: `${giver.nickname}转赠` })
}

/** What a person has given away, the latest first. */
export const giftsOf = (world: World, giver: number) =>
  world.ledger
    .filter(({ user, kind, amount }) => user === giver && kind === 'transfer' && Big(amount).lt(0))
    .reverse()
