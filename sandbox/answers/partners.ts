/*
 * Shows users whom they have invited and what those people's purchases have brought in. Partner
 * incomes are the common source: purchaseOf ties each one to a buyer and a price, which lets the
 * answers narrow incomes to one partner, while isToday narrows them to a day. The row builders are
 * exported and take plain records, so they do no filtering by caller; the answers pass in what
 * belongs to me().
 */
import type { Customer } from '../../src/api/console'
import type * as api from '../../src/api/partners'
import { refuse } from '../outcome'
import { type Answers, number, paged, pagedAs } from '../question'
import type { World } from '../world'
import { fits } from '../world/fits'
import { type PartnerIncome, partnerIncomes, purchaseOf } from '../world/partners/incomes'
import { isCalled, isOfLevel, partnersOf, shownMobile, storeToday } from '../world/partners/partners'
import { takings } from '../world/counter/sales'
import { merchantOf, ownStore } from '../world/merchants/merchants'
import { type Person, personById } from '../world/people/people'
import { cityById } from '../world/site/regions'
import { sumOf } from '../world/money/sums'
import { isToday, timeText } from '../world/clock'

export function partnerIncomeRow(world: World, income: PartnerIncome): api.PartnerIncome {
  // The buyer of the purchase, not the one who earns, supplies the name and picture. That person
  // must still exist in the world.
  const { user, price } = purchaseOf(world, income)
  const { avatar, nickname } = personById(world, user)!
  // An amount still waiting adds a remark to the title; at exactly 0 the title stands alone.
  return {
    user2: { avatar, nickname },
    ordersn: income.ref,
    order_money: price,
    createtime: income.createtime,
    desc: income.waiting.gt(0) ? `${income.title}（订单完结后到账）` : income.title,
    money: income.amount.toFixed(2),
  }
}

/** Lists of people know no level below that of partners. */
const partnerLevel = ({ level_id }: Person) => Math.max(2, level_id)

/** Somebody in a list of customers, with when they came. */
export const customerRow = (person: Person, time: number): Customer => {
  const { id, avatar, nickname } = person
  // A level of 1 is reported as 2, while 4 stays 4.
  return { user: { id, avatar, nickname, level_id: partnerLevel(person), prevtime_text: timeText(time) } }
}

/** Somebody whom the user has invited, and what their purchases have brought. */
export function partnerRow(
  world: World,
  incomes: PartnerIncome[],
  [person, { createtime, scanned }]: ReturnType<typeof partnersOf>[number],
): api.Partner {
  const { id, avatar, nickname, mobile } = person
  const shown = shownMobile(person)
  // The incomes passed in cover all partners, so they are narrowed to this person's purchases
  // before summing.
  const brought = incomes.filter(income => purchaseOf(world, income).user === id)
  // The full number goes into show_mobile only when shownMobile gives something; otherwise that
  // empty result is sent in both fields.
  return {
    ...{ id, avatar, nickname, createtime },
    mobile: shown,
    show_mobile: shown && mobile,
    level_id: partnerLevel(person),
    invite_type: scanned ? 'scan_code' : 'link',
    todayIncome: sumOf(brought.filter(isToday(world))).toFixed(2),
    totalIncome: sumOf(brought).toFixed(2),
  }
}

/** Does a partner's store have this in its name, and does it lie in the city? */
function hasStore(world: World, { id }: Person, name = '', city?: string) {
  // Without a name or a city there is nothing to match, so partners without a store pass as well.
  // As soon as either is given, a store is required.
  if (!name.trim() && !city) return true
  const store = ownStore(world, id)
  return Boolean(
    store && fits(name, store.shopname) && (!city || store.city === cityById(number(city))?.name),
  )
}

const rows = (world: World, incomes: PartnerIncome[], page: number) =>
  pagedAs(incomes, page, income => partnerIncomeRow(world, income))

export const partnersAnswers: Answers<api.PartnersApi> = {
  'GET /corvex.user/fans': ({ world, send, me }) => {
    const level = number(send.level_id)
    const incomes = partnerIncomes(world, me().id)
    const partners = partnersOf(world, me().id)
    // The partners of a store are nothing without one.
    if (number(send.role) === 2 && !ownStore(world, me().id)) refuse('您还没有数店')
    // All three conditions must hold. An id_number that wasn't sent is passed to isCalled as empty
    // text.
    const found = partners.filter(
      ([person]) =>
        isOfLevel(person, level) &&
        isCalled(person, send.id_number?.trim() ?? '') &&
        hasStore(world, person, send.shopname, send.city_id),
    )
    // The total counts all partners before filtering, so it can exceed what the list pages
    // through. Today's store figures are added for level 4 only; for other levels the spread of
    // false adds nothing.
    return {
      totalCount: partners.length,
      fans_list: paged(found, send.page).data.map(partner => ({
        ...partnerRow(world, incomes, partner),
        ...(level === 4 && storeToday(world, partner[0])),
      })),
    }
  },

  'POST /corvex/user/todayCount': ({ world, me, send }) => {
    const { id } = me()
    // Role 2 counts the takings of the caller's merchant, with 0 as its id when there is none. The
    // role is compared as a number here.
    const orders =
      send.role === 2 ? takings(world, merchantOf(world, id)?.id ?? 0) : partnerIncomes(world, id)
    // New partners are judged by the time of the invitation, the second item of each pair, not by
    // anything on the person.
    return {
      todayTotalCount: orders.filter(isToday(world)).length,
      totalFansCount: partnersOf(world, id).filter(([, invitation]) => isToday(world)(invitation)).length,
    }
  },

  'POST /digital_store/myPartner': ({ world, send, me }) => {
    const partner = number(send.user_id)
    const incomes = partnerIncomes(world, me().id)
    return rows(
      world,
      incomes.filter(income => purchaseOf(world, income).user === partner),
      send.page,
    )
  },

  'POST /digital_store/myPartnerOrder': ({ world, send, me }) =>
    rows(world, partnerIncomes(world, me().id).filter(isToday(world)), send.page),
}
