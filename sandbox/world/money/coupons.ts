import Big from 'big.js'
import type { World } from '..'
import { refuse } from '../../outcome'
import { nextId, now } from '../clock'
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

/** Both entries bear the number of the gift. */
export function giveCoupons(world: World, giver: Person, to: Person, amount: Big) {
  const gift = { account: 'common_coupon', kind: 'transfer', ref: `ZZ${now(world)}${nextId(world)}` } as const
  book(world, { ...gift, user: giver.id, amount: amount.neg(), title: `转赠给${to.nickname}` })
  book(world, { ...gift, user: to.id, amount, title: `${giver.nickname}转赠` })
}

/** What a person has given away and to whom, the latest first. */
export function giftsOf(world: World, giver: number) {
  const gifts = world.ledger.filter(({ kind }) => kind === 'transfer')
  return gifts
    .filter(({ user, amount }) => user === giver && Number(amount) < 0)
    .map(gift => ({ ...gift, to: gifts.find(({ ref, user }) => ref === gift.ref && user !== giver)?.user }))
    .reverse()
}
