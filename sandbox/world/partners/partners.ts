import type { World } from '..'
import { isToday } from '../clock'
import { takings } from '../counter/sales'
import { summed, type Taking } from '../counter/takings'
import { ownStore } from '../merchants/merchants'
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

/** What has come in today, named as the app knows it. */
export function today(world: World, takings: (Taking & { createtime: number })[]) {
  const sums = summed(takings.filter(isToday(world)))
  return {
    todayTotalMoney: sums.total,
    todayCashMoney: sums.cash,
    todayRedMoney: sums.vouchers,
    todayTotalCount: sums.count,
    todayTotalUser: sums.customers,
  }
}

/** What the store of a partner has taken today. */
export function storeToday(world: World, { id }: Person) {
  const store = ownStore(world, id)
  return { shopname: store?.shopname ?? '', ...today(world, store ? takings(world, store.id) : []) }
}
