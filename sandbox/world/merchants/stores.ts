import Big from 'big.js'
import type { World } from '..'
import type { Category } from '../../../src/api/common'
import type { WarehouseFrame } from '../../../src/api/frames'
import type * as api from '../../../src/api/stores'
import { refuse } from '../../outcome'
import { now } from '../clock'
import { book } from '../money/ledger'
import { type Person } from '../people/people'
import { distance } from '../site/regions'

/** What a store has told about itself, and what has happened there. */
export interface Store extends Omit<api.StoreDetail, 'today_store_num'> {
  user_id: number
  cate_id: number
  createtime: number
  /** When people checked in. */
  checkins: number[]
  /** What it has got of the platform's takings. */
  dividends: Dividend[]
}

interface Dividend {
  money: string
  createtime: number
  /** The owner has yet to be told of it, and of where the money went. */
  untold?: Pick<WarehouseFrame, 'pay_type'>
}

export const storeById = (world: World, id: number) => world.stores.find(store => store.id === id)

/** The store of which a person is the owner. */
export const storeOfUser = (world: World, user: number) => world.stores.find(store => store.user_id === user)

const services: Record<string, Record<string, string>> = {
  美食: {
    早餐粉面: 'steaming-bowl',
    火锅: 'pot-of-food',
    烧烤: 'meat-on-bone',
    家常菜: 'shallow-pan-of-food',
    西餐披萨: 'pizza',
    日韩料理: 'sushi',
    奶茶咖啡: 'bubble-tea',
    蛋糕甜品: 'birthday-cake',
    炸鸡汉堡: 'hamburger',
    小龙虾: 'lobster',
  },
  购物: {
    超市便利: 'convenience-store',
    水果生鲜: 'grapes',
    茶叶酒水: 'teapot',
    服装鞋包: 't-shirt',
    母婴玩具: 'teddy-bear',
    手机数码: 'mobile-phone',
    眼镜: 'glasses',
    鲜花绿植: 'bouquet',
    图书文具: 'books',
  },
  丽人: {
    美发: 'barber-pole',
    美甲: 'nail-polish',
    美容护肤: 'lotion-bottle',
    足疗按摩: 'hot-springs',
  },
  休闲: {
    电影演出: 'clapper-board',
    KTV: 'microphone',
    棋牌桌游: 'game-die',
    密室剧本: 'key',
    电玩: 'video-game',
    酒吧: 'clinking-beer-mugs',
    洗浴汗蒸: 'bathtub',
  },
  运动: {
    健身: 'man-lifting-weights-light',
    瑜伽: 'woman-in-lotus-position-light',
    羽毛球: 'badminton',
    台球: 'pool-8-ball',
  },
  生活: {
    汽车服务: 'automobile',
    洗衣: 'soap',
    家政保洁: 'broom',
    宠物: 'dog-face',
    维修: 'hammer-and-wrench',
    图文打印: 'printer',
    酒店民宿: 'hotel',
    药店: 'pill',
    口腔: 'tooth',
    早教托班: 'baby-bottle',
    兴趣培训: 'artist-palette',
  },
}

export const serviceGroups: Category[] = Object.entries(services).map(([name, children], group) => ({
  id: group + 1,
  name,
  image: '',
  childlist: Object.entries(children).map(([name, icon], index) => ({
    id: (group + 1) * 100 + index + 1,
    name,
    image: `/demo/emoji/${icon}.svg`,
    childlist: [],
  })),
}))

export const categories = serviceGroups.flatMap(({ childlist }) => childlist)

/** All services; those that many stores offer come first. */
export function storeCategories(world: World): api.StoreCategory[] {
  const count = (id: number) => world.stores.filter(({ cate_id }) => cate_id === id).length
  return categories
    .map(({ id, name, image }) => ({ id, name, image, count: count(id) }))
    .sort((a, b) => b.count - a.count)
    .map(({ id, name, image }) => ({ id, name, image }))
}

const isToday = (world: World) => {
  const date = (time: number) => new Date(time * 1000).toDateString()
  return (time: number) => date(time) === date(now(world))
}

export function storeDetail(world: World, store: Store): api.StoreDetail {
  const { user_id, cate_id, createtime, checkins, dividends, ...told } = store
  return { ...told, today_store_num: checkins.filter(isToday(world)).length }
}

/** The store in a list, as seen from a point. */
export function storeRow(store: Store, from: api.Point): api.StoreRow {
  const { id, shopname, avatar, extra, discount, score, business_time, free_coupon_rate, cate_id } = store
  const cate_name = categories.find(({ id }) => id === cate_id)!.name
  return {
    ...{ id, shopname, avatar, extra, discount, score, business_time, free_coupon_rate },
    cate_name,
    distance: distance(store, from),
  }
}

/** The latest first. */
export const newStores = (world: World) => world.stores.toSorted((a, b) => b.createtime - a.createtime)

/** Shares the platform's takings with the store of a person. */
export function shareWith(world: World, user: number, amount: string, pay_type: number) {
  const store = storeOfUser(world, user) ?? refuse('这位用户没有数店')
  const money = Big(amount).toFixed(2)
  store.dividends.push({ money, createtime: now(world), untold: { pay_type } })
  if (pay_type > 2)
    book(world, { user, account: 'green_point', amount: money, kind: 'dividend', title: '数店共享分红' })
}

/** What an owner hears of next. */
export function tellDividend(world: World, owner: Person): WarehouseFrame | undefined {
  const dividend = storeOfUser(world, owner.id)?.dividends.find(({ untold }) => untold)
  if (!dividend?.untold) return
  const { money, createtime, untold } = dividend
  delete dividend.untold
  const { avatar, nickname } = owner
  return { type: '_shop_warehouse', money, avatar, nickname, ...untold, desc: '数店共享分红', createtime }
}

/** Who got how much of the platform's takings, the latest first. */
export const dividends = (world: World): api.Dividend[] =>
  world.stores
    .flatMap(({ dividends, avatar, shopname }) =>
      dividends.map(({ money, createtime }) => ({ shop: { avatar, shopname }, money, createtime })),
    )
    .sort((a, b) => b.createtime - a.createtime)
    .map(({ shop, money }) => ({ shop, money }))
