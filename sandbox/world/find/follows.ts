import type { World } from '..'
import { now } from '../clock'
import type { Counters } from '../statistics'

/** Somebody wants to hear of whoever keeps a profile in the find feed: a shop or a person. */
export interface Follow {
  user: number
  user_no: string
  createtime: number
}

export const isFollowing = (world: World, user: number | undefined, user_no: string) =>
  world.follows.some(follow => follow.user === user && follow.user_no === user_no)

export const fansSince = (world: World, user_no: string) =>
  world.follows.filter(follow => follow.user_no === user_no).length

/** Begins or ends to follow; tells what it is now. */
export function switchFollow(world: World, user: number, user_no: string) {
  const following = isFollowing(world, user, user_no)
  world.follows = world.follows.filter(follow => follow.user !== user || follow.user_no !== user_no)
  if (!following) world.follows.unshift({ user, user_no, createtime: now(world) })
  return !following
}

/** The shops that somebody follows, the latest first. */
export const followedShops = (world: World, user: number) =>
  world.follows
    .filter(follow => follow.user === user)
    .flatMap(({ user_no }) => world.shops.find(shop => shop.user_no === user_no) ?? [])

export const countFollows: Counters = (world, user) => ({
  dynamic: { concern: followedShops(world, user).length },
})
