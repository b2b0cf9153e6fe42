import type { World } from '..'
import type { FindUser } from '../../../src/api/profile'
import { merchantOf } from '../merchants/merchants'
import { shopById, shopRecord } from '../merchants/shops'
import { inviteCode, type Person, personById } from '../people/people'
import { fansSince, isFollowing } from './follows'
import { groundOf } from './themes'

// Everybody has a profile. That of a merchant is the shop's: both go by one number.

export const shopOf = (world: World, user: number) => {
  const merchant = merchantOf(world, user)
  return merchant && shopById(world, merchant.id)
}

/** What others know somebody's profile by. */
export const numberOf = (world: World, user: number) => shopOf(world, user)?.user_no ?? String(900_000 + user)

export const personByNumber = (world: World, user_no: string) =>
  world.people.find(({ id }) => numberOf(world, id) === user_no)

const praiseFor = (world: World, user: number) => {
  const own = new Set(world.posts.filter(post => post.user === user).map(({ id }) => id))
  return world.likes.filter(({ type, about }) => type === 'post' && own.has(about)).length
}

/** The profile as the app gets it. */
export function profileRecord(world: World, person: Person, visitor?: number): FindUser {
  const { id, avatar, nickname, bio } = person
  const shop = shopOf(world, id)
  const user_no = numberOf(world, id)
  return {
    ...{ id, user_id: id, user_no },
    // Guests can't learn who is behind a number.
    user: { avatar, nickname, bio, invite_code: visitor ? inviteCode(id) : '' },
    follow: world.follows.filter(({ user }) => user === id).length,
    fans: (shop?.fans ?? 0) + fansSince(world, user_no),
    praised: praiseFor(world, id),
    likes: world.likes.filter(({ type, user }) => type === 'post' && user === id).length,
    image: groundOf(world, id).image,
    color: groundOf(world, id).color,
    isFollow: isFollowing(world, visitor, user_no) ? 1 : 0,
    shop: shop ? shopRecord(world, shop, visitor) : null,
    isVideo: true,
    isLive: Boolean(shop),
  }
}

/** Whom somebody follows, or who follows them: the latest first. */
export function profilesAround(world: World, person: Person, type: 'follow' | 'fans') {
  const user_no = numberOf(world, person.id)
  return world.follows.flatMap(follow => {
    if (type === 'follow')
      return follow.user === person.id ? (personByNumber(world, follow.user_no) ?? []) : []
    return follow.user_no === user_no ? (personById(world, follow.user) ?? []) : []
  })
}
