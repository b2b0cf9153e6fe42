import type { CentreApi } from '../../src/api/centre'
import type { PartnerIncome } from '../../src/api/partners'
import type { Shared } from '../../src/api/share'
import { granted, refuse } from '../outcome'
import { type Answers, number, paged, pagedAs, type Question } from '../question'
import type { World } from '../world'
import { groupMessagesOf, requestGroupMessage } from '../world/chat/groupMessages'
import { isToday, timeText } from '../world/clock'
import { shares } from '../world/counter/shares'
import { ledgerRow } from '../world/counter/takings'
import { fits } from '../world/fits'
import { gifts } from '../world/live/gifts'
import { type Tip, tipsFor, worthOf } from '../world/live/tips'
import { ownStore } from '../world/merchants/merchants'
import { sumOf } from '../world/money/sums'
import { alliesOf } from '../world/partners/allies'
import { partnerIncomes, purchaseOf, wayOfSelling } from '../world/partners/incomes'
import { partnersOf } from '../world/partners/partners'
import { personById } from '../world/people/people'
import { isWithin } from '../world/period'
import { invitePosters } from '../world/site/site'
import { mySales } from './console'
import { incomeRow, sums } from './incomeRows'
import { customerRow, partnerIncomeRow, partnerRow } from './partners'
import { recordsOf } from './shared'

type Asked = Pick<Question, 'world' | 'me' | 'myShop'>

/** What the sales of a store have earned: the asker's own, or that of the friend who has sent the link. */
function sharesOf(question: Pick<Question, 'world' | 'me'> & { send: Shared & { type?: 3 } }) {
  const { world, send } = question
  const scheme = send.type === 3 ? 'rent' : 'dividend'
  const { id, numberOf } = recordsOf(question, scheme)
  if (!ownStore(world, id)) refuse('您还没有数店')
  return { id, rows: shares(world, id, scheme), numberOf }
}

/** What has yet to be paid out. */
const waiting = (rows: ReturnType<typeof shares>) =>
  sumOf(rows)
    .minus(sumOf(rows.flatMap(({ releases }) => releases)))
    .toFixed(2)

const tips = 5

function tipRow(world: World, { id, user, gift, quantity, createtime, ...tip }: Tip): PartnerIncome {
  const { avatar, nickname } = personById(world, user)!
  const money = worthOf(tip).toFixed(2)
  return {
    ...{ user2: { avatar, nickname }, ordersn: String(id), order_money: money, createtime, money },
    desc: `${gifts[gift - 1]!.name} ×${quantity}`,
  }
}

/** What a way of selling has brought the asker, the latest first. That of gifts in live rooms came from viewers. */
function channelIncomes({ world, me, myShop }: Asked, channel: number) {
  const { id } = myShop()
  if (channel === tips)
    return tipsFor(world, id)
      .map(tip => ({ ...tip, amount: worthOf(tip), row: tipRow(world, tip) }))
      .reverse()
  return partnerIncomes(world, me().id)
    .filter(income => wayOfSelling(world, income) === channel)
    .map(income => ({
      ...{ createtime: income.createtime, amount: income.amount, user: purchaseOf(world, income).user },
      row: partnerIncomeRow(world, income),
    }))
}

/** Narrows down to what came from a partner who is called like that. */
const isNamed = ({ world, send }: { world: World; send: { name?: string } }, user: number) =>
  fits(send.name, personById(world, user)!.nickname)

export const centreAnswers: Answers<CentreApi> = {
  'POST /digital_store/index': question => {
    const { world, me } = question
    const { id } = me()
    const store = ownStore(world, id)
    const sales = store ? mySales(question) : []
    return {
      greenPrice: waiting(shares(world, id, 'dividend')),
      todayOrderNum: sales.filter(isToday(world)).length,
      totalOrderNum: sales.length,
      consumerPartnerNum: store ? partnersOf(world, id).length : 0,
      storePartnerNum: alliesOf(world, id).length,
    }
  },

  'GET /digital_store/applyShopMsgList': ({ world, send, myShop }) => {
    const status = number(send.status)
    return paged(
      groupMessagesOf(world, myShop()).filter(message => message.status === status),
      send.page,
    )
  },
  'POST /digital_store/applyChatMsg': ({ world, send, myShop, once }) => {
    requestGroupMessage(world, myShop(), send.content, once)
    return granted(null, '申请成功')
  },

  'GET /digital_store/todayOrder': question =>
    pagedAs(mySales(question).filter(isToday(question.world)), question.send.page, ledgerRow),
  'GET /digital_store/todayFans': ({ world, send, me }) =>
    pagedAs(
      partnersOf(world, me().id).filter(([, invitation]) => isToday(world)(invitation)),
      send.page,
      ([partner, { createtime }]) => customerRow(partner, createtime),
    ),
  'POST /corvex/user/myshops': ({ world, send, me }) => {
    const { id } = me()
    const incomes = partnerIncomes(world, id)
    const found = alliesOf(world, id).filter(
      ({ type, shopname }) => type === number(send.type) && fits(send.keyword, shopname),
    )
    return pagedAs(found, send.page, ({ partner, type, ...trade }) => {
      const { nickname, ...row } = partnerRow(world, incomes, partner)
      return { ...row, ...trade, user: { nickname } }
    })
  },

  'POST /digital_store/list': question => {
    const { world, send, me } = question
    const { id, rows, numberOf } = sharesOf(question)
    const found = rows
      .filter(isWithin(world, { ...send, span: send.month }))
      // Friends don't hear who the customers are, so they can't look for one either.
      .filter(({ customer }) => id !== me().id || isNamed(question, customer))
    return {
      total_points: waiting(rows),
      order: pagedAs(found, send.page, income => ({
        ...incomeRow(income, numberOf),
        redpacket: income.saved.toFixed(2),
      })).data,
    }
  },
  'POST /digital_store/redCount': question => ({
    ...sums(question.world, sharesOf(question).rows),
    video: `/demo/video/${question.send.type === 3 ? 'rent' : 'dividend'}.mp4`,
  }),

  'POST /store_center/getMyShopInfo': question => {
    const today = channelIncomes(question, question.send.type).filter(isToday(question.world))
    return { income_today_money: sumOf(today).toFixed(2), order_num: today.length }
  },
  'POST /store_center/getShopIncomeList': question => {
    const { world, send } = question
    return pagedAs(
      channelIncomes(question, send.type)
        .filter(isWithin(world, { ...send, span: send.month }))
        .filter(({ user }) => isNamed(question, user)),
      send.page,
      ({ row }) => row,
    ).data.map(row => ({ ...row, createtime: timeText(row.createtime) }))
  },

  'GET /corvex/user/getInviteInfo'({ me }) {
    me()
    return invitePosters
  },
  'POST /index/getTimes': ({ send }) => Boolean(send.key),
}
