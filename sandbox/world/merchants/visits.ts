import Big from 'big.js'
import type { World } from '..'
import type { StoreReviewForm, StoreReviewRow } from '../../../src/api/stores'
import { refuse } from '../../outcome'
import { arePictures } from '../../uploads'
import { isToday, nextId, now } from '../clock'
import { personById } from '../people/people'
import type { Store } from './stores'

/** Somebody was there, and said so at the store. */
export interface Checkin {
  shop_id: number
  user: number
  createtime: number
}

/** What a customer thinks of a store. */
export interface StoreReview extends StoreReviewForm {
  id: number
  user: number
  createtime: number
}

export const visitsToday = (world: World, shop_id: number) =>
  world.checkins.filter(checkin => checkin.shop_id === shop_id).filter(isToday(world))

export function checkIn(world: World, { id: shop_id }: Store, user: number) {
  if (visitsToday(world, shop_id).some(checkin => checkin.user === user))
    refuse('今天已经签到过了，明天再来吧')
  world.checkins.push({ shop_id, user, createtime: now(world) })
}

/** The latest first. */
export const reviewsOf = (world: World, shop_id: number) =>
  world.storeReviews
    .filter(review => review.shop_id === shop_id)
    .sort((a, b) => b.createtime - a.createtime || b.id - a.id)

/** What a review has to be. Without stars it would count as the worst one. */
export function checkReview(form: StoreReviewForm): Omit<StoreReviewForm, 'shop_id'> {
  const { score, content, images, contact } = form
  if (![1, 2, 3, 4, 5].includes(score)) refuse('请给商家服务态度打星')
  if (!arePictures(images) || images.length > 3) refuse('最多上传三张图片')
  return { score, content: String(content).trim().slice(0, 2000), images, contact: String(contact) }
}

export function review(
  world: World,
  { id: shop_id }: Store,
  user: number,
  words: ReturnType<typeof checkReview>,
) {
  if (reviewsOf(world, shop_id).some(review => review.user === user && isToday(world)(review)))
    refuse('今天已经评价过这家店了，明天再来吧')
  world.storeReviews.push({ ...words, id: nextId(world), shop_id, user, createtime: now(world) })
}

export function reviewRow(world: World, review: StoreReview): StoreReviewRow {
  const { avatar = '', nickname = '匿名用户' } = personById(world, review.user) ?? {}
  const { id, score, content, images, createtime } = review
  return { id, user: { avatar, nickname }, score, content, images, createtime }
}

/** What was thought of a store before people wrote here counts like the opinions of so many. */
const before = 10

export function scoreOf(world: World, { id, score }: Store) {
  const stars = reviewsOf(world, id).map(({ score }) => score)
  const sum = stars.reduce((sum, score) => sum.plus(score), Big(score).times(before))
  return Number(sum.div(before + stars.length).toFixed(1))
}
