import type * as api from '../../src/api/partners'
import { type Answers, number, paged, pagedAs } from '../question'
import type { World } from '../world'
import { type PartnerIncome, partnerIncomes, purchaseOf } from '../world/partners/incomes'
import { isCalled, isOfLevel, partnersOf, shownMobile, storeToday } from '../world/partners/partners'
import { takings } from '../world/counter/sales'
import { merchantOf } from '../world/merchants/merchants'
import { personById } from '../world/people/people'
import { sumOf } from '../world/money/sums'
import { isToday } from '../world/clock'

function row(world: World, income: PartnerIncome): api.PartnerIncome {
  const { user, price } = purchaseOf(world, income)
  const { avatar, nickname } = personById(world, user)!
  return {
    user2: { avatar, nickname },
    ordersn: income.ref,
    order_money: price,
    createtime: income.createtime,
    desc: income.waiting.gt(0) ? `${income.title}（订单完结后到账）` : income.title,
    money: income.amount.toFixed(2),
  }
}

const rows = (world: World, incomes: PartnerIncome[], page: number) =>
  pagedAs(incomes, page, income => row(world, income))

export const partnersAnswers: Answers<api.PartnersApi> = {
  'GET /corvex.user/fans': ({ world, send, me }) => {
    const level = number(send.level_id)
    const incomes = partnerIncomes(world, me().id)
    const partners = partnersOf(world, me().id)
    const found = partners.filter(
      ([person]) => isOfLevel(person, level) && isCalled(person, send.id_number?.trim() ?? ''),
    )
    return {
      totalCount: partners.length,
      fans_list: paged(found, send.page).data.map(([person, { createtime, scanned }]) => {
        const { id, avatar, nickname, level_id, mobile } = person
        const shown = shownMobile(person)
        const brought = incomes.filter(income => purchaseOf(world, income).user === id)
        return {
          ...{ id, avatar, nickname, createtime },
          mobile: shown,
          show_mobile: shown && mobile,
          level_id: Math.max(2, level_id),
          invite_type: scanned ? 'scan_code' : 'link',
          todayIncome: sumOf(brought.filter(isToday(world))).toFixed(2),
          totalIncome: sumOf(brought).toFixed(2),
          ...(level === 4 && storeToday(world, person)),
        }
      }),
    }
  },

  'POST /corvex/user/todayCount': ({ world, me, send }) => {
    const { id } = me()
    const orders =
      send.role === 2 ? takings(world, merchantOf(world, id)?.id ?? 0) : partnerIncomes(world, id)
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
