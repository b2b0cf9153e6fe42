import type { World } from '..'
import { now } from '../clock'

/** Somebody likes a post, or what was said of it. */
export interface Like {
  user: number
  type: 'post' | 'comment'
  about: number
  createtime: number
}

type Subject = Pick<Like, 'type' | 'about'>

const isFor =
  ({ type, about }: Subject) =>
  (like: Like) =>
    like.type === type && like.about === about

export const countLikes = (world: World, subject: Subject) => world.likes.filter(isFor(subject)).length

export const isLiked = (world: World, user: number | undefined, subject: Subject) =>
  world.likes.some(like => like.user === user && isFor(subject)(like))

/** Begins or ends to like it; tells what it is now. */
export function switchLike(world: World, user: number, subject: Subject) {
  const liked = isLiked(world, user, subject)
  const isOwn = (like: Like) => like.user === user && isFor(subject)(like)
  world.likes = world.likes.filter(like => !isOwn(like))
  if (!liked) world.likes.unshift({ user, ...subject, createtime: now(world) })
  return !liked
}
