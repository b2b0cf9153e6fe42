import { randomBytes } from 'node:crypto'
import type { World } from '..'
import type * as api from '../../../src/api/live'
import { refuse } from '../../outcome'
import { isUpload } from '../../ownUploads'
import { nextId, now } from '../clock'
import { goodsById } from '../goods/goods'
import { merchantOf } from '../merchants/merchants'
import { type Shop, shopById } from '../merchants/shops'
import { ownerOf, type Room, roomById } from './lives'

/** The shop that somebody can go on air for: their own. */
export const stageOf = (world: World, user: number) =>
  shopById(world, merchantOf(world, user)?.id ?? 0) ?? refuse('您还没有商城店铺，开店后才能直播')

/** The goods that an anchor shows: only what the shop sells itself. */
export function offered(world: World, shop: Shop, ids: unknown) {
  const chosen = [...new Set(Array.isArray(ids) ? ids.map(Number) : [])]
  for (const id of chosen) {
    const goods = goodsById(world, id)
    if (!goods?.listed || goods.shop_id !== shop.id) refuse('有商品已下架或不属于本店，请重新选择')
  }
  return chosen
}

/** A time as somebody in China writes it down. */
const momentOf = (text: unknown) =>
  /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(String(text))
    ? Date.parse(`${String(text).replace(' ', 'T')}+08:00`) / 1000
    : NaN

/** How far ahead something can be announced, in days. */
const horizon = 60

function begins(world: World, text: unknown) {
  const moment = momentOf(text)
  if (!Number.isFinite(moment)) refuse('请选择预告时间')
  if (moment <= now(world)) refuse('预告时间须晚于当前时间')
  if (moment > now(world) + horizon * 86_400) refuse(`最多提前${horizon}天预告`)
  return moment
}

/** A picture that was uploaded, the one from before, or what the shop has to show. */
function coverOf(world: World, shop: Shop, image: unknown, goods: number[], before?: Room) {
  if (!image) return before?.image ?? goodsById(world, goods[0] ?? 0)?.images[0] ?? shop.avatar
  if (image !== before?.image && !isUpload(image, 'image')) refuse('请重新上传封面')
  return String(image)
}

const isWaiting = ({ state, started, push }: Room) => (state === 1 ? Boolean(push) : state === 0 && !started)

/**
 * The room that somebody begins or announces. Whoever begins once more finds theirs again, and an announcement that comes
 * twice is one.
 */
export function prepare(world: World, user: number, wish: api.Start) {
  const shop = stageOf(world, user)
  const announced = wish.live_id ? roomById(world, wish.live_id) : undefined
  if (announced && ownerOf(world, announced) !== user) refuse('这不是您的直播')
  if (announced?.state === 2) refuse('直播已结束')
  const content = String(wish.content ?? '').trim()
  if (!content) refuse('直播标题不能为空')
  if (content.length > 50) refuse('直播标题最多50字')
  const goods = offered(world, shop, wish.goods_ids)
  const started = wish.type === 2 ? begins(world, wish.preview_time) : 0

  const mine = world.lives.filter(({ shop_id }) => shop_id === shop.id)
  const before =
    announced ??
    mine.find(room => (started ? room.started === started && room.content === content : isWaiting(room)))
  if (started && before?.state === 1) refuse('直播正在进行，不能改为预告')
  const told = { content, goods, image: coverOf(world, shop, wish.image, goods, before) }
  if (before) return Object.assign(before, told, started && { started })
  const id = nextId(world)
  const room: Room = {
    ...{ id, liveid: String(8800 + id * 3), key: randomBytes(8).toString('hex'), shop_id: shop.id },
    ...{ state: started ? 5 : 0, started, ended: 0, ...told },
    ...{ admitted: [], guests: [], likes: 0, views: 0 },
  }
  world.lives.push(room)
  return room
}

/** Gives the way to send a stream to whoever has begun last. From now on nothing else plays in the room. */
export function openGate(room: Room) {
  delete room.clip
  return (room.push = randomBytes(16).toString('hex'))
}
