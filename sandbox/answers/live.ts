import type { LiveApi } from '../../src/api/live'
import { joinGroup, leaveGroup } from '../connections'
import { granted, refuse } from '../outcome'
import { type Answers, number, paged, type Question } from '../question'
import { isFollowing, switchFollow } from '../world/find/follows'
import { shopById } from '../world/merchants/shops'
import { findGoods } from '../world/goods/find'
import { offered, openGate, prepare, stageOf } from '../world/live/anchors'
import { gifts } from '../world/live/gifts'
import {
  admit,
  audience,
  end,
  goodsOnShow,
  liveRecord,
  mayTakePart,
  mayWatch,
  ownerOf,
  roomByGroup,
  roomById,
  roomGoods,
  roomRecord,
  shownLives,
} from '../world/live/lives'
import { giveAloud, renewRoom, tellRoom } from '../world/live/talk'
import { orderCoins, ranking } from '../world/live/tips'
import { balance } from '../world/money/ledger'

function leave({
  world,
  send,
  me,
  token,
}: Pick<Question, 'world' | 'me' | 'token'> & { send: { group: string; tab: string } }) {
  me()
  const room = roomByGroup(world, send.group)
  leaveGroup(world, token, String(send.tab), room.liveid)
  renewRoom(world, room)
}

export const liveAnswers: Answers<LiveApi> = {
  'GET /corvex.live/index': ({ world, send, visitor }) =>
    paged(shownLives(world), send.page).data.map(room => liveRecord(world, room, visitor?.id)),

  'GET /corvex/live/play': ({ world, send, me }) => {
    const { id } = me()
    const room = roomById(world, send.id)
    mayWatch(world, room, id)
    if (ownerOf(world, room) !== id) room.views++
    return roomRecord(world, room, id)
  },

  'POST /corvex.live/enter': ({ world, send, me }) => {
    const { id } = me()
    admit(world, roomById(world, send.id), id, send.password)
  },

  'POST /corvex.live/joinGroup': ({ world, send, me, token }) => {
    const { id } = me()
    const room = roomByGroup(world, send.liveid)
    mayWatch(world, room, id)
    const before = audience(world, room).size
    joinGroup(world, token, String(send.tab), room.liveid)
    if (audience(world, room).size > before && room.state === 1)
      tellRoom(world, room, id, { type: 'coming', text: '' })
    else renewRoom(world, room)
  },

  'GET /corvex/live/unload': leave,
  'GET /corvex/live/leaveGroup': leave,

  'GET /corvex/live/send': ({ world, send, me }) => {
    const { id } = me()
    const room = roomByGroup(world, send.group)
    mayTakePart(world, room, id)
    const text = String(send.message ?? '').trim()
    if (!text) refuse('请输入内容')
    if (text.length > 100) refuse('最多输入100字')
    tellRoom(world, room, id, { type: 'msg', text })
  },

  'GET /corvex/live/like': ({ world, send, me }) => {
    const { id } = me()
    const room = roomById(world, send.id)
    mayTakePart(world, room, id)
    room.likes++
    tellRoom(world, room, id, { type: 'like', text: '' })
  },

  'GET /corvex/live/seek': ({ world, send, me }) => {
    const { id } = me()
    const room = roomByGroup(world, send.group)
    mayTakePart(world, room, id)
    const place = number(send.goods_index)
    const goods = roomGoods(world, room)[place - 1] ?? refuse('该商品已下架')
    tellRoom(world, room, id, { type: 'seek', text: `求讲解 ${place}号商品 ${goods.title.split(' ')[0]}` })
  },

  'GET /corvex/live/follow': ({ world, send, me }) => {
    const { id } = me()
    const room = roomByGroup(world, send.group)
    mayWatch(world, room, id)
    const { user_no } = shopById(world, room.shop_id)!
    if (user_no !== send.user_no) refuse('用户不存在')
    if (ownerOf(world, room) === id) refuse('不能关注自己')
    if (isFollowing(world, id, user_no)) return
    switchFollow(world, id, user_no)
    tellRoom(world, room, id, { type: 'follow', text: '关注了主播' })
  },

  'GET /corvex/live/endLive': ({ world, send, visitor }) => {
    const room = roomById(world, send.id)
    if (room.state === 1 && ownerOf(world, room) === visitor?.id) {
      end(world, room)
      tellRoom(world, room, visitor.id, { type: 'end', text: '' })
    }
    return { ...liveRecord(world, room, visitor?.id), goodsnum: roomGoods(world, room).length }
  },

  'GET /corvex.live/detail': ({ world, send, visitor }) => {
    const room = roomById(world, send.liveid)
    const { id, state, content, image, shop_id, started: preview_time } = room
    const { shopname } = shopById(world, shop_id)!
    const is_self = ownerOf(world, room) === visitor?.id ? 1 : 0
    return { id, state, content, image, shop_id, shopname, preview_time, is_self }
  },

  'POST /corvex/live/startLive2': ({ world, send, me, token }) => {
    const { id } = me()
    const room = prepare(world, id, send)
    const isLater = send.type === 2
    if (!isLater) joinGroup(world, token, String(send.tab), room.liveid)
    return { ...liveRecord(world, room, id), pushurl: isLater ? '' : `/push/${openGate(room)}` }
  },

  'GET /corvex/live/getIsLive': ({ world, me }) => {
    const { id, shopname, avatar, category: categoryList } = stageOf(world, me().id)
    return [{ id, shopname, avatar, categoryList }]
  },

  'GET /corvex/live/goods': ({ world, send, me }) => {
    const { id: shop_id } = stageOf(world, me().id)
    const shelf = number(send.shop_category_id)
    const found = findGoods(world, {
      search: send.q,
      ...{ sort: 'sales', order: 'desc' },
      filter: { shop_id, ...(shelf && { shop_category_id: shelf }) },
    })
    return paged(found, send.page).data.map(goods => goodsOnShow(goods))
  },

  'GET /corvex/live/cloud': ({ world, send, me }) => {
    const { id } = me()
    const room = roomById(world, send.id)
    if (ownerOf(world, room) !== id) refuse('这不是您的直播')
    room.goods = offered(world, stageOf(world, id), send.goods_ids.split(',').filter(Boolean))
    renewRoom(world, room)
  },

  'GET /live/gift': () => gifts,

  'GET /live/getBalance': ({ world, me }) => ({ balance: Number(balance(world, me().id, 'coins')) }),

  'POST /corvex.live/sendGift': ({ world, send, me }) => {
    const { id } = me()
    const room = roomByGroup(world, send.live_id)
    mayTakePart(world, room, id)
    giveAloud(world, room, id, send.gift_id, send.quantity)
    return granted(null, '赠送成功')
  },

  'GET /live/giftRanking': ({ world, send, me }) => {
    const room = roomById(world, send.live_id)
    mayWatch(world, room, me().id)
    return { ranking: ranking(world, room.id) }
  },

  'POST /live/recharge': ({ world, send, me }) => {
    const { order_no } = orderCoins(world, me().id, send.amount)
    return { order_sn: order_no }
  },
}
