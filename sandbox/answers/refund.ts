/*
 * Turns refund cases of the world into the shapes the app expects, and passes the buyer's steps on
 * to the world. A request that names a case looks it up with refundById and the asker's id before
 * it reads or changes anything. Applying, editing and sending back answer with the case's id,
 * while closing and asking for arbitration both go through move with a new state, the acting party
 * and a log text. The list and the full record share the fields that facts builds.
 */
import {
  refundChoices,
  type Refund as RefundRecord,
  type RefundApi,
  type RefundState,
} from '../../src/api/refund'
import { type Answers, pagedAs } from '../question'
import type { World } from '../world'
import { timeText } from '../world/clock'
import { shopById } from '../world/merchants/shops'
import { couriers } from '../world/orders/parcels'
import { personById, service } from '../world/people/people'
import {
  apply,
  daysIn,
  edit,
  move,
  type Refund,
  refundById,
  sendBack,
  type State,
  subjectOf,
} from '../world/refunds/refunds'
import { lineRecord } from './order'

/**
 * The app knows states by number, the world by word. The Record type demands an entry for each
 * State, so a new state fails to compile until it has a number here.
 */
const numbers: Record<State, RefundState> = {
  asked: 0,
  agreed: 1,
  refused: 2,
  judging: 3,
  refunded: 4,
  closed: 5,
  returning: 6,
  paying: 7,
  failed: 8,
}

/**
 * Indexed by the refund's type: 0 gives 仅退款, money back only, and 1 gives 退货退款, goods sent back as
 * well. The order of the two is therefore fixed.
 */
const typeTexts = ['仅退款', '退货退款']

/**
 * The part that list rows and the full record have in common. A change here shows in both.
 */
const facts = ({ id, state, type, price }: Refund) => ({
  id,
  state: numbers[state],
  type_text: typeTexts[type]!,
  price,
})

/** The case as the app gets it. */
function record(world: World, refund: Refund): RefundRecord {
  // The case doesn't carry the goods itself: subjectOf leads to the order and to the row of it
  // that the refund is about.
  const { order, row } = subjectOf(world, refund)
  const { type, reason, expressType, images, refund_content, refusal, parcel, since } = refund
  const { shopname, city } = shopById(world, order.shop_id)!
  // The since fields hold a time for each state the case has been in. A state not yet reached
  // gives 0 for agreetime and returntime, while the text fields hand the missing time to timeText.
  // The shop's return details are made up from its record: 1000 is added to the shop id, so for
  // shop 7 the phone number ends in 1007. The goods_number counts the rows of the whole order, not
  // the pieces in this row.
  return {
    ...facts(refund),
    ...{ type, reason, expressType, images, refund_content },
    reason_text: refundChoices.reason[reason]!,
    expressType_text: refundChoices.expressType[expressType]!,
    refuse_content: refusal,
    order_type: order.type as 'goods' | 'groups',
    goods: lineRecord(world, order, row),
    goods_number: order.rows.length,
    freight_type: 0,
    shopConfig: {
      returnName: `${shopname}售后部`,
      returnPhoneNum: `400-820-${1000 + order.shop_id}`,
      returnAddr: `${city}物流园${order.shop_id}号仓 退货处`,
    },
    kuaidi: Object.entries(couriers).map(([code, { name }]) => ({ name, code })),
    express_name: parcel.courier,
    express_no: parcel.number,
    createtime: since.asked!,
    createtime_text: timeText(since.asked),
    agreetime: since.agreed ?? 0,
    returntime: since.returning ?? 0,
    rejecttime_text: timeText(since.refused),
    completetime_text: timeText(since.refunded),
    closingtime_text: timeText(since.closed),
    config: {
      autoagree: daysIn('asked'),
      returntime: daysIn('agreed'),
      receivingtime: daysIn('returning'),
    },
  }
}

export const refundAnswers: Answers<RefundApi> = {
  'POST /corvex/refund/addApply': ({ world, send, me }) => apply(world, me().id, send).id,

  'POST /corvex/refund/editRefund': ({ world, send, me }) => {
    const refund = refundById(world, me().id, send.id)
    edit(world, refund, send)
    return refund.id
  },

  'POST /corvex/refund/refundList': ({ world, send, me }) => {
    const { id } = me()
    const own = world.refunds.filter(({ user }) => user === id)
    // Newest application first; with equal times the difference is 0 and the higher id goes first.
    // Cases 4 and 5 asked at the same second come out as 5, 4. The sort works in place, but on the
    // array that filter has just made, so world.refunds keeps its order.
    const latest = own.sort((a, b) => b.since.asked! - a.since.asked! || b.id - a.id)
    return pagedAs(latest, send.page, refund => {
      // This runs for the rows pagedAs shows, and picks a few fields instead of building the full
      // record.
      const { order, row } = subjectOf(world, refund)
      const { image, title, difference } = row
      const { id, shopname } = shopById(world, order.shop_id)!
      return { ...facts(refund), goods: { image, title, difference }, shop: { id, shopname } }
    })
  },

  'GET /corvex/refund/getRefundInfo': ({ world, send, me }) =>
    record(world, refundById(world, me().id, send.id)),

  'GET /corvex/refund/getRefundLog': ({ world, send, me }) => {
    const refund = refundById(world, me().id, send.id)
    const { avatar, shopname } = shopById(world, subjectOf(world, refund).order.shop_id)!
    const buyer = personById(world, refund.user)!
    // The keys have to match the values of by in the log, since each entry takes its name and
    // avatar from here.
    const parties = {
      buyer: { avatar: buyer.avatar, name: buyer.nickname },
      shop: { avatar, name: shopname },
      platform: { avatar: personById(world, service)!.avatar, name: '平台客服' },
    }
    // Last entry first. toReversed makes a copy, so the log in the world keeps the order in which
    // it was written.
    return refund.log
      .toReversed()
      .map(({ id, by, content, time }) => ({ id, ...parties[by], createtime_text: timeText(time), content }))
  },

  'GET /corvex/refund/closeRefund': ({ world, send, me }) =>
    move(world, refundById(world, me().id, send.id), 'closed', 'buyer', '关闭退款申请'),

  'GET /corvex/refund/arbitrationRefund': ({ world, send, me }) =>
    move(world, refundById(world, me().id, send.id), 'judging', 'buyer', '申请平台介入'),

  'POST /corvex/refund/toExpress': ({ world, send, me }) => {
    const refund = refundById(world, me().id, send.id)
    sendBack(world, refund, send.express_name, send.express_no)
    return refund.id
  },
}
