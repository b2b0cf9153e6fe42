import type { World } from '..'
import type { Counters } from '../statistics'
import { now } from '../clock'

/** Goods that somebody has marked as a favourite, or looked at. */
export interface Interest {
  user: number
  type: 'goods' | 'groups'
  goods_id: number
  createtime: number
}

const same = (a: Omit<Interest, 'createtime'>) => (b: Interest) =>
  a.user === b.user && a.type === b.type && a.goods_id === b.goods_id

export const isFavourite = (world: World, interest: Omit<Interest, 'createtime'>) =>
  world.favourites.some(same(interest))

/** Marks or unmarks it; tells what it is now. Only what is `offered` can be marked, and everything taken out again. */
export function switchFavourite(
  world: World,
  interest: Omit<Interest, 'createtime'>,
  offered: (world: World, id: number) => unknown,
) {
  const marked = isFavourite(world, interest)
  if (!marked) offered(world, interest.goods_id)
  world.favourites = world.favourites.filter(other => !same(interest)(other))
  if (!marked) world.favourites.unshift({ ...interest, createtime: now(world) })
  return !marked
}

/** How many people have marked the goods. */
export const countFavourites = (world: World, goods_id: number) =>
  world.favourites.filter(favourite => favourite.goods_id === goods_id).length

/** Goods seen again move to the front. */
export function leaveFootprint(world: World, interest: Omit<Interest, 'createtime'>) {
  world.footprints = world.footprints.filter(other => !same(interest)(other))
  world.footprints.unshift({ ...interest, createtime: now(world) })
}

const count = (interests: Interest[], user: number) => interests.filter(row => row.user === user).length

export const countInterests: Counters = (world, user) => ({
  dynamic: { collection: count(world.favourites, user), footprint: count(world.footprints, user) },
})
