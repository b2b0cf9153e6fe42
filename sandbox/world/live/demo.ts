import type { World } from '..'
import { randomCode } from '../random'
import { day, now } from '../clock'
import { book } from '../money/ledger'
import type { Room } from './lives'
import { give, type Tip } from './tips'

const hour = day / 24

type Opening = Pick<Room, 'id' | 'shop_id' | 'state' | 'content' | 'clip' | 'goods'> &
  Partial<Room> & { /** When it began, in hours from now, and for how long. */ at: [number, number?] }

/** Some of those who only buy and watch. */
const people = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, place) => from + place)

const rooms: Opening[] = [
  {
    ...{ id: 1, shop_id: 4, state: 1, clip: 'tea', at: [-1] },
    content: '现场开七年陈的老茶饼，边喝边聊，红包不断',
    ...{ goods: [401, 402, 403, 404, 405], guests: people(11, 34), views: 2381, likes: 9860 },
  },
  {
    ...{ id: 2, shop_id: 7, state: 2, clip: 'wear', at: [-36, 1] },
    content: '秋冬三件外套，怎么穿都不臃肿',
    ...{ goods: [703, 704, 705], views: 15_240, likes: 32_700 },
  },
  {
    ...{ id: 3, shop_id: 5, state: 5, clip: 'fruit', at: [6] },
    content: '走进草莓大棚，现摘现发给你看',
    ...{ goods: [502, 501], views: 0 },
  },
  {
    ...{ id: 4, shop_id: 4, state: 5, clip: 'tea', at: [20] },
    content: '头采春茶到店，开汤试喝给你看',
    ...{ goods: [401, 403], views: 0 },
  },
  {
    ...{ id: 6, shop_id: 6, state: 1, clip: 'snacks', at: [-0.4] },
    content: '刚出锅的糖炒栗子，闻得到的香',
    ...{ goods: [601, 602, 605], guests: people(15, 27), views: 860, likes: 1204 },
  },
  {
    ...{ id: 9, shop_id: 9, state: 1, clip: 'beauty', at: [-2] },
    content: '换季不泛红：敏感肌的三步护肤',
    ...{ goods: [901, 902, 903, 905], guests: people(11, 31), views: 12_800, likes: 20_500 },
  },
  {
    ...{ id: 11, shop_id: 11, state: 1, clip: 'toys', at: [-0.2], password: '2468' },
    content: '老顾客专场，凭密码进来挑玩具',
    ...{ goods: [1101, 1102], guests: [23], views: 96, likes: 210 },
  },
  {
    ...{ id: 10, shop_id: 10, state: 0, clip: 'home', at: [0] },
    content: '带你逛我的小客厅，马上开始',
    goods: [1002, 1003, 1005],
  },
  {
    ...{ id: 8, shop_id: 8, state: 2, clip: 'sport', at: [-1, 1] },
    content: '跑鞋怎么选？先看脚型再看价',
    ...{ goods: [801, 802], views: 1930, likes: 5400 },
  },
  {
    ...{ id: 374, shop_id: 10, state: 2, clip: 'home', at: [-60, 2] },
    content: '十平米的卧室，也能住得像度假',
    ...{ goods: [1001, 1004], views: 8420, likes: 11_300 },
  },
]

export const seedLives = (world: World): Room[] =>
  rooms.map(({ at: [from, hours = 0], ...room }) => ({
    ...{ liveid: String(8800 + room.id * 3), key: randomCode() },
    image: `/demo/video/${room.clip}.jpg`,
    ...{ admitted: [], guests: [], likes: 0, views: 0, ...room },
    started: Math.round(now(world) + from * hour),
    ended: room.state === 2 ? Math.round(now(world) + (from + hours) * hour) : 0,
  }))

/** Room, giver, gift and how many. */
const given: [room: number, user: number, gift: number, quantity: number][] = [
  [1, 14, 7, 1],
  [1, 14, 3, 6],
  [1, 22, 6, 1],
  [1, 19, 2, 9],
  [6, 15, 2, 5],
  [6, 27, 1, 20],
  [9, 31, 8, 1],
  [9, 11, 5, 3],
  [374, 24, 6, 2],
  [374, 16, 3, 5],
  [374, 33, 1, 66],
]

export function seedTips(world: World): Tip[] {
  world.tips = []
  for (const user of new Set(given.map(([, user]) => user)))
    book(world, { user, account: 'coins', amount: 2000, kind: 'recharge', title: '充值2000Dov币' })
  for (const [room, user, gift, quantity] of given)
    give(
      world,
      world.lives.find(({ id }) => id === room)!,
      user,
      gift,
      quantity,
    )
  return world.tips
}
