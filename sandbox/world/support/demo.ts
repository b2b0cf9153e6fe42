/*
 * Gives a new world the demo member's past feedback and complaints. The tables hold ages in days,
 * which ofMember turns into times on the world's clock.
 */
import type { World } from '..'
import { day, nextId, now } from '../clock'
import { demo } from '../people/demo'
import type { Complaint, Feedback } from './support'

const picture = (icon: string, view: number) => `/demo/goods/${icon}/${view}.svg`

const feedbacks: (Omit<Feedback, 'id' | 'user' | 'createtime' | 'contact'> & { daysAgo: number })[] = [
  {
    score: 4,
    content: '希望订单列表可以按店铺名称搜索，买得多了不好找。',
    images: [],
    receipt: '感谢您的建议！搜索订单已经排进下个版本，上线后会通知您。',
    daysAgo: 46,
  },
  {
    score: 5,
    content: '地图选店很方便，就是在地铁里加载有点慢。',
    images: [picture('world-map', 1), picture('metro', 2)],
    receipt: '',
    daysAgo: 1,
  },
]

/**
 * As in complain, type 1 is about goods and type 2 about a merchant; reason is an index into the
 * list of reasons.
 */
const complaints: (Omit<Complaint, 'id' | 'user' | 'createtime'> & { daysAgo: number })[] = [
  {
    type: 1,
    about: 701,
    reason: 3,
    content: '吊牌上的货号在官网查不到，怀疑不是正品。',
    images: [picture('label', 1)],
    receipt: '商家已提供授权书和进货凭证，商品为正品。若仍有疑问，可凭订单号申请免费鉴定。',
    daysAgo: 19,
  },
  {
    type: 2,
    about: 2,
    reason: 7,
    content: '说好48小时发货，第四天才发。',
    images: [],
    receipt: '',
    daysAgo: 2,
  },
]

/**
 * Ids are drawn in table order, so older rows should stand first. The copy is shallow: worlds
 * share the images arrays, which must not be changed in place.
 */
const ofMember = <Row extends { daysAgo: number }>(world: World, rows: Row[]) =>
  rows.map(({ daysAgo, ...row }) => ({
    id: nextId(world),
    user: demo.member,
    ...row,
    createtime: now(world) - daysAgo * day,
  }))

/**
 * The table leaves contact out, so it is filled in here.
 */
export const seedFeedbacks = (world: World): Feedback[] =>
  ofMember(world, feedbacks).map(row => ({ ...row, contact: '' }))

export const seedComplaints = (world: World): Complaint[] => ofMember(world, complaints)
