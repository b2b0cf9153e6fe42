/*
 * Keeps posts and decides who sees them in which form. A post's state is not stored but worked out
 * from its age whenever it is asked for, so a new post becomes visible merely by time passing.
 * published and visiblePost both build on that state, and postRecord joins a post with its author,
 * shop, goods, likes and comments for the app.
 */
import type { World } from '..'
import type * as api from '../../../src/api/find'
import { day, nextId, now, timeText } from '../clock'
import { cheapest, goodsById } from '../goods/goods'
import { personById } from '../people/people'
import { countComments } from './comments'
import { audience } from '../live/lives'
import { isFollowing } from './follows'
import { countLikes, isLiked } from './likes'
import { numberOf, shopOf } from './profiles'

/** What somebody has published. */
export interface Post {
  id: number
  user: number
  type: api.PostType
  /** HTML. */
  content: string
  /**
   * For a video the first one is its cover, so there must be at least one.
   */
  images: string[]
  /**
   * A duration of 0 marks an uploaded video, which postRecord fits with contain.
   */
  video?: { url: string; duration: number }
  /** The live room that it is about. */
  room?: number
  goods: number[]
  /** How often it was looked at. */
  views: number
  /**
   * In seconds of the world's clock; stateOf counts the stages from here.
   */
  createtime: number
  /** It is against the rules. */
  hazard: boolean
}

export const typeTexts: Record<api.PostType, string> = {
  new: '上新',
  live: '直播',
  want: '种草',
  activity: '活动',
  show: '买家秀',
  video: '视频',
}

/** What a new post passes through, and for how many seconds. */
const stages = (type: api.PostType): [api.PostState, number][] => [
  ['publish', 3],
  ...(type === 'video'
    ? ([
        ['transcoding', 8],
        ['screenshot', 4],
      ] satisfies [api.PostState, number][])
    : []),
  ['examine', 15],
]

/**
 * end grows stage by stage, and the first stage that ends after now is the state. A want post is
 * in publish before second 3, in examine before 18 and then normal; a video changes at 3, 11, 15
 * and 30. Hazard overrides them all.
 */
export function stateOf(world: World, { type, hazard, createtime }: Post): api.PostState {
  if (hazard) return 'hazard'
  let end = createtime
  return stages(type).find(([, seconds]) => now(world) < (end += seconds))?.[0] ?? 'normal'
}

/** What everybody sees, the latest first. */
export const published = (world: World) =>
  world.posts
    .filter(post => stateOf(world, post) === 'normal')
    .sort((a, b) => b.createtime - a.createtime || b.id - a.id)

/** A post as long as everybody may see it, or its author asks. */
export const visiblePost = (world: World, id: number, visitor?: number) =>
  world.posts.find(post => post.id === id && (post.user === visitor || stateOf(world, post) === 'normal'))

/**
 * Goes to the end, which the list of one's own posts relies on when it reverses the array.
 */
export function publish(world: World, post: Omit<Post, 'id' | 'views' | 'createtime' | 'hazard'>) {
  world.posts.push({ id: nextId(world), ...post, views: 0, createtime: now(world), hazard: false })
}

/** What was said of it goes as well. */
export function withdraw(world: World, post: Post) {
  // Compares the objects themselves, so post must come from world.posts; a copy would remove
  // nothing here.
  world.posts = world.posts.filter(other => other !== post)
  // The ids are collected before the comments go, since the likes of those comments are found by
  // them.
  const comments = new Set(
    world.postComments.filter(({ post_id }) => post_id === post.id).map(({ id }) => id),
  )
  world.postComments = world.postComments.filter(({ id }) => !comments.has(id))
  // about is a post's id or a comment's, depending on type, so the two are checked apart.
  world.likes = world.likes.filter(({ type, about }) =>
    type === 'post' ? about !== post.id : !comments.has(about),
  )
}

const isNew = (world: World, shop: number) => (goods: World['goods'][number]) =>
  goods.shop_id === shop && goods.listed && goods.createtime > now(world) - 30 * day

/**
 * A post without a room, or with one that is not found, gives null. In state 1 views is the size
 * of the present audience, otherwise the post's own count.
 */
function liveOf(world: World, { room, views }: Post, like: number) {
  const found = world.lives.find(({ id }) => id === room)
  if (!found) return null
  const { id, state } = found
  return { id, state, views: state === 1 ? audience(world, found).size : views, like }
}

/** The post as the app gets it. */
export function postRecord(world: World, post: Post, visitor?: number): api.Post {
  const { id, type, content, images, video, views, createtime } = post
  const { avatar = '', nickname = '' } = personById(world, post.user) ?? {}
  const shop = shopOf(world, post.user)
  const user_no = numberOf(world, post.user)
  const likes = countLikes(world, { type: 'post', about: id })
  // Follows go by profile number, so for a merchant this one answer also serves as isFollowShop.
  const isFollow = isFollowing(world, visitor, user_no) ? 1 : 0
  return {
    ...{ id, user_no, type, type_text: typeTexts[type], content, images, createtime, views, likes },
    createtime_date: timeText(createtime).slice(5, 10),
    // Nobody has looked at uploaded ones: they may be landscape.
    video: video ? { ...video, cover_url: images[0]!, fit: video.duration ? 'cover' : 'contain' } : null,
    goods: post.goods.flatMap(id => {
      // Goods that are gone or no longer listed drop out of the record, while the post keeps their
      // ids.
      const goods = goodsById(world, id)
      if (!goods?.listed) return []
      return { id, title: goods.title, image: goods.images[0]!, price: cheapest(goods).price }
    }),
    user: { id: post.user, avatar, nickname },
    shop: shop ? { id: shop.id, avatar: shop.avatar, shopname: shop.shopname } : null,
    shopUserNo: shop?.user_no ?? '',
    ...{ isFollow, isFollowShop: shop ? isFollow : 0 },
    isLike: isLiked(world, visitor, { type: 'post', about: id }) ? 1 : 0,
    comments: countComments(world, id),
    live: liveOf(world, post, likes),
    newGoods: shop ? world.goods.filter(isNew(world, shop.id)).length : 0,
    state: stateOf(world, post),
  }
}
