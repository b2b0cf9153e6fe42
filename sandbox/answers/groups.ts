/*
 * Answers for group buying: offers, teams, checkout and the orders that come of it. Orders live in
 * the same world as ordinary ones, and confirming, address changes and the basic record are
 * borrowed from the order answers. groupRecord adds the team and translates the state into the
 * app's numbers. Requests on a single order fetch it through groupOrderOf with the asker's id
 * before acting on it.
 */
import type { GroupsApi } from '../../src/api/groups'
import type { Order as OrderRecord, OrderState } from '../../src/api/order'
import { refuse } from '../outcome'
import { type Answers, number, pagedAs } from '../question'
import type { World } from '../world'
import { goodsById, skuById } from '../world/goods/goods'
import { leaveFootprint, switchFavourite } from '../world/goods/interests'
import { previewGroup, submitGroup } from '../world/groups/checkout'
import { offerOf } from '../world/groups/offers'
import { groupGoods, teamRecord } from '../world/groups/records'
import { checkLimit, groupOrderOf, teamOf } from '../world/groups/teams'
import { daysIn, move, type Order, type State } from '../world/orders/orders'
import { confirm, editAddress, ownOrders, record } from './order'
import { payable } from './pay'

/**
 * Refunded and closed orders share number 7, so the app cannot tell them apart by state, and the
 * check before deleting accepts both.
 */
const numbers: Record<State, OrderState> = {
  unpaid: 1,
  gathering: 2,
  paid: 3,
  shipped: 4,
  received: 5,
  done: 6,
  refunded: 7,
  closed: 7,
}

/**
 * Goods count as offered only while they exist, are listed and have a group offer. It is also
 * handed to switchFavourite as its way to look up goods.
 */
const offered = (world: World, id: number) => {
  const goods = goodsById(world, id)
  return goods?.listed && offerOf(id) ? goods : refuse('拼团活动不存在或已结束')
}

/** The order as the app gets it. */
function groupRecord(world: World, order: Order<'groups'>): OrderRecord {
  const plain = record(world, order)
  const { type, people_num, groups_id } = order.about
  // An order may have no team; group_no then becomes empty text and is_new_team false.
  const team = teamOf(world, order)
  // The plain record is spread first so that the fields below replace its own. is_new_team is true
  // only when a team was asked for and the order landed in another: groups_id 7 with team 9 gives
  // true, while team 7, or a groups_id of 0, gives false.
  return {
    ...plain,
    state: numbers[order.state],
    createtime: order.since.unpaid,
    is_new_team: Boolean(groups_id && team && team.id !== groups_id),
    config: { ...plain.config, cancel: daysIn('unpaid') },
    goods: plain.goods.map(row => ({
      ...row,
      group_type: type,
      people_num,
      group_price: row.price,
      group_no: team?.group_no ?? '',
    })),
  }
}

export const groupsAnswers: Answers<GroupsApi> = {
  'GET /corvex/groups/product/goods': ({ world, send, visitor }) => {
    const goods = offered(world, number(send.id))
    // The goods have passed offered by now, so a refused page leaves no footprint. Visitors who
    // are not known leave none either.
    if (visitor) leaveFootprint(world, { user: visitor.id, type: 'groups', goods_id: goods.id })
    return groupGoods(world, goods, number(send.groups_id), visitor?.id)
  },

  'GET /corvex/groups/product/stock': ({ world, send }) =>
    (skuById(world, number(send.sku_id)) ?? refuse('商品不存在或已下架')).stock,

  'POST /corvex/groups/product/follow': ({ world, send, me }) =>
    switchFavourite(world, { user: me().id, type: 'groups', goods_id: send.id }, offered),

  'GET /corvex/groups/team/getGroupsDetails': ({ world, send }) =>
    teamRecord(world, world.teams.find(({ group_no }) => group_no === send.id) ?? refuse('拼团不存在')),

  'GET /corvex/groups/order/getOrderPurchaseLimit': ({ world, send, me }) =>
    checkLimit(world, me().id, number(send.id)),

  'POST /corvex/groups/order/getOrderGoodsList': ({ world, send, me }) => previewGroup(world, me().id, send),

  'POST /corvex/groups/order/addOrder': ({ world, send, me }) => {
    // The default runs only when order is undefined, and refuse then ends the request inside the
    // destructuring.
    const { order = refuse('请选择商品'), token, ...how } = send
    const { lists, address_id } = order
    // One submission can yield several orders. The remaining request fields travel in how, and the
    // address comes from the nested order.
    const orders = submitGroup(world, me().id, token, lists, { ...how, address_id })
    return { token, list: orders.map(order => payable(world, order)) }
  },

  'GET /corvex/groups/order/getOrderList': ({ world, send, me }) => {
    // numbers goes along because send.state is in the app's numbering. The cast rests on 'groups'
    // being the kind asked for.
    const own = ownOrders(world, me().id, 'groups', send.state, numbers) as Order<'groups'>[]
    return pagedAs(own, send.page, order => groupRecord(world, order))
  },

  'GET /corvex/groups/order/getOrderInfo': ({ world, send, me }) =>
    groupRecord(world, groupOrderOf(world, me().id, send.id)),

  'POST /corvex/groups/order/cancelOrder': ({ world, send, me }) =>
    move(world, groupOrderOf(world, me().id, send.id), 'closed'),

  'POST /corvex/groups/order/delOrder': ({ world, send, me }) => {
    const order = groupOrderOf(world, me().id, send.id)
    if (numbers[order.state] !== 7) refuse('只能删除已关闭的订单')
    // The order is only marked as deleted and stays in the world, where teams and other records
    // can still refer to it.
    order.deleted = true
  },

  'POST /corvex/groups/order/confirmOrder': ({ world, send, me }) =>
    confirm(world, groupOrderOf(world, me().id, send.id)),

  'POST /corvex/groups/order/editOrderAddress': ({ world, send, me }) =>
    editAddress(world, groupOrderOf(world, me().id, send.id), send.address_id),
}
