/*
 * Takes in feedback and complaints and turns the stored records into rows for the app. Both kinds
 * start from statement, which gives them an id, a time and an empty receipt. The receipt alone
 * decides later whether a row counts as answered.
 */
import type { World } from '..'
import {
  reasons,
  reportKinds,
  type Complaint as Report,
  type ComplaintRow,
  type Feedback as Opinion,
  type FeedbackRow,
} from '../../../src/api/support'
import { refuse } from '../../outcome'
import { nextId, now } from '../clock'
import { cheapest, goodsById } from '../goods/goods'
import { merchantById } from '../merchants/merchants'
import { personById } from '../people/people'
import { materialById } from '../site/materials'

interface Statement {
  id: number
  user: number
  content: string
  images: string[]
  /** What the platform has answered. */
  receipt: string
  createtime: number
}

export interface Feedback extends Statement, Opinion {}

export interface Complaint extends Statement {
  /**
   * Also the index into finds: 0 is a person, 1 goods, 2 a merchant, 3 something passed on.
   */
  type: number
  /** What it is about, by its kind. */
  about: number
  reason: number
}

const statement = (
  world: World,
  user: number,
  { content, images }: Pick<Statement, 'content' | 'images'>,
) => ({
  id: nextId(world),
  user,
  content,
  images,
  receipt: '',
  createtime: now(world),
})

export function giveFeedback(world: World, user: number, { score, contact, ...words }: Opinion) {
  // A score of 7 is stored as 5, and one that is no number as 0.
  world.feedbacks.push({ ...statement(world, user, words), score: Math.min(5, Number(score) || 0), contact })
}

export const feedbackRow = ({ id, createtime, content, images, receipt, score }: Feedback): FeedbackRow => ({
  id,
  createtime,
  content,
  images,
  receipt,
  score,
  status_text: receipt ? '已回复' : '待处理',
})

/** Is there what a report of this kind is about? */
const finds: ((world: World, id: number) => unknown)[] = [
  personById,
  goodsById,
  merchantById,
  // What people pass on to friends goes by the same kind.
  (world, id) => goodsById(world, id) ?? materialById(id),
]

/**
 * Relies on refuse not returning: the checks come first, so that a refused report neither calls
 * once nor leaves a record.
 */
export function complain(world: World, user: number, report: Report, once: () => void) {
  const type = Number(report.type)
  const { complaint_user_id, complaint_goods_id, complaint_shop_id } = report
  // The kind picks the field: type 3 reads the goods id again, as type 1 does.
  const about = [complaint_user_id, complaint_goods_id, complaint_shop_id, complaint_goods_id][type] ?? 0
  if (!reasons[Number(report.reason)]) refuse('请选择举报理由')
  // The kind is checked first, so that finds has an entry for it. An id of 0 names nothing and
  // skips the search.
  if (!reportKinds[type] || (about && !finds[type]!(world, about))) refuse('没有找到举报的对象')
  if (type === 0 && about === user) refuse('不能举报自己')
  once()
  world.complaints.push({ ...statement(world, user, report), type, about, reason: report.reason })
}

/**
 * Gives undefined when no goods have the id, as for a type 3 report about a material.
 */
function mention(world: World, id: number) {
  const goods = goodsById(world, id)
  if (!goods) return
  const { title, shop_id, images } = goods
  return { id, image: images[0]!, title, price: cheapest(goods).price, shop_id }
}

/**
 * Goods appear under "goods" for type 1 and "groups" for type 3; other kinds get neither field.
 */
export const complaintRow = (
  world: World,
  { id, createtime, content, images, receipt, type, about, reason }: Complaint,
): ComplaintRow => ({
  id,
  createtime,
  content,
  images,
  receipt,
  type,
  state: receipt ? 'hidden' : 'normal',
  state_text: receipt ? '已处理' : '处理中',
  reason_text: reasons[reason]!,
  ...(type === 1 && { goods: mention(world, about) }),
  ...(type === 3 && { groups: mention(world, about) }),
})
