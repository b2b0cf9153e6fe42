import type { World } from '..'
import { isToday } from '../clock'
import { takings } from '../counter/sales'
import { summed } from '../counter/takings'
import { merchantOf } from '../merchants/merchants'
import { storeById } from '../merchants/stores'
import { inviteCode, type Person, personById } from '../people/people'
import type { Relation } from '../people/relations'

/** Whom somebody has invited, the latest first. */
export const partnersOf = (world: World, user: number) =>
  world.relations
    .filter(({ kind, from }) => kind === 'invited' && from === user)
    .map((invitation): [Person, Relation] => [personById(world, invitation.to)!, invitation])
    .sort(([, a], [, b]) => b.createtime - a.createtime)

/** Everybody buys, so the second level takes in those of the higher ones. */
export const isOfLevel = ({ level_id }: Person, level: number) => level <= 2 || level_id === level

/** People may keep their number to themselves: then only who knows all of it finds them by it. */
export const shownMobile = ({ mobile, is_show_msg }: Person) =>
  is_show_msg ? mobile.replace(/^(\d{3})\d{4}/, '$1****') : ''

export const isCalled = (person: Person, text: string) =>
  person.mobile === text || [inviteCode(person.id), shownMobile(person)].some(known => known.includes(text))

/** What the store of a partner has taken today. */
export function storeToday(world: World, { id }: Person) {
  const merchant = merchantOf(world, id)
  const store = merchant && storeById(world, merchant.id)
  const sums = summed(store ? takings(world, store.id).filter(isToday(world)) : [])
  return {
    shopname: store?.shopname ?? '',
    todayTotalMoney: sums.total,
    todayCashMoney: sums.cash,
    todayRedMoney: sums.vouchers,
    todayTotalCount: sums.count,
    todayTotalUser: sums.customers,
  }
}
