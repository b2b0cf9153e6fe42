import type { World } from '..'
import type * as api from '../../../src/api/live'
import { membersOf } from '../../connections'
import { refuse } from '../../outcome'
import { isFollowing } from '../find/follows'
import { cheapest, type Goods, goodsById } from '../goods/goods'
import { merchantById } from '../merchants/merchants'
import { shopById } from '../merchants/shops'
import { day, now } from '../clock'
import { check } from '../people/passwords'

/** A live room of a shop. */
export interface Room {
  id: number
  /** What its frames go by. */
  liveid: string
  /** Stands in the addresses of its stream, so that only who was let in can tell them. */
  key: string
  shop_id: number
  /** As the app gets it. */
  state: number
  content: string
  image: string
  goods: number[]
  /** The demo video that plays where nobody stands before a camera. */
  clip?: string
  /** Only who knows it may send the stream. Each start gives out a new one. */
  push?: string
  /** Who wants to watch has to name it. */
  password?: string
  /** Who did. */
  admitted: number[]
  /** People of the demo world who watch. */
  guests: number[]
  likes: number
  views: number
  /** When it began or will begin. 0 until something can be seen of what wasn't announced. */
  started: number
  ended: number
}

export const roomById = (world: World, id: number | string) =>
  world.lives.find(room => room.id === Number(id)) ?? refuse('直播间不存在')

export const roomByGroup = (world: World, group: unknown) =>
  world.lives.find(({ liveid }) => liveid === String(group)) ?? refuse('直播间不存在')

export const roomOnAir = (world: World) => world.lives.find(({ state }) => state === 1)

/** An announcement that nothing came of. */
const isStale = (world: World, { state, started }: Room) => state === 5 && now(world) > started + day

/** What is on air comes first, then what will be, and recordings, the latest first. */
export const shownLives = (world: World) => {
  const order = [1, 0, 5, 2]
  return world.lives
    .filter(room => room.started && !isStale(world, room))
    .sort((a, b) => order.indexOf(a.state) - order.indexOf(b.state) || b.started - a.started)
}

/** Where goods are being shown right now. */
export const roomSelling = (world: World, goods: number) =>
  world.lives.find(room => room.state === 1 && room.goods.includes(goods))

export const ownerOf = (world: World, { shop_id }: Room) => merchantById(world, shop_id)!.owner

const isAdmitted = (world: World, room: Room, visitor?: number) =>
  !room.password || (visitor !== undefined && [...room.admitted, ownerOf(world, room)].includes(visitor))

/** Lets in who names the password. */
export function admit(world: World, room: Room, visitor: number, password: string) {
  if (isAdmitted(world, room, visitor)) return
  check(world, `room ${room.id} ${visitor}`, '房间密码不正确', () => password === room.password)
  room.admitted.push(visitor)
}

/** Refuses who hasn't named the password. */
export const mayWatch = (world: World, room: Room, visitor: number) =>
  isAdmitted(world, room, visitor) || refuse('请输入房间密码', 0, { locked: true })

/** Refuses what only goes while the room is on air. */
export function mayTakePart(world: World, room: Room, visitor: number) {
  mayWatch(world, room, visitor)
  if (room.state !== 1) refuse(room.state === 2 ? '直播已结束' : '直播还未开始')
}

/** How many seconds it takes to make a recording. */
const recording = 90

export const isRecorded = (world: World, { state, ended }: Room) =>
  state === 2 && now(world) >= ended + recording

export function end(world: World, room: Room) {
  if (room.state !== 1) refuse('直播已结束')
  Object.assign(room, { state: 2, ended: now(world) })
}

/** Who watches: the phones that are there, and people of the demo world. The anchor is none of them. */
export function audience(world: World, room: Room) {
  const people = new Set([...membersOf(world, room.liveid), ...room.guests])
  people.delete(ownerOf(world, room))
  return people
}

/** The room in a list, with no way in for who hasn't named its password. What is over tells how many have seen it. */
export function liveRecord(world: World, room: Room, visitor?: number): api.Live {
  const { id, liveid, key, state, content, image, likes: like } = room
  const views = state === 1 ? audience(world, room).size : room.views
  const { avatar, shopname } = shopById(world, room.shop_id)!
  const open = isAdmitted(world, room, visitor)
  const address = (name: string) => `/${liveid}-${key}/${name}.m3u8`
  return {
    // Frames carry it as a text. Apps have to take both.
    ...{ id, liveid: Number(liveid), state, content, image, like, views },
    liveurl: open && state === 1 ? ['preview', 'low', 'high', 'live'].map(address).join(',') : '',
    recordurl: open && isRecorded(world, room) ? address('record') : '',
    shop: { id: room.shop_id, avatar, shopname },
    ...(!open && { locked: true }),
  }
}

/** Goods as anchors and viewers see them. */
export const goodsOnShow = (goods: Goods): api.RoomGoods => ({
  ...{ id: goods.id, title: goods.title, image: goods.images[0]! },
  price: cheapest(goods).price,
})

export const roomGoods = (world: World, { goods }: Room) =>
  goods.flatMap(id => {
    const found = goodsById(world, id)
    return found?.listed ? goodsOnShow(found) : []
  })

/** The room from within. */
export function roomRecord(world: World, room: Room, visitor: number): api.Room {
  const { user_no } = shopById(world, room.shop_id)!
  return {
    ...liveRecord(world, room, visitor),
    // Nobody follows themselves.
    isFollow: isFollowing(world, visitor, user_no) || ownerOf(world, room) === visitor,
    find_shop_user: { user_no },
    goods: roomGoods(world, room),
  }
}
