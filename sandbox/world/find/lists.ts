/*
 * Picks the posts and people that the find feed lists. Apart from a visitor's own posts, all lists
 * of posts start from published, so hidden ones stay out. Authors are matched by profile number,
 * which for a merchant is the shop's.
 */
import type { World } from '..'
import type { PostQuery } from '../../../src/api/find'
import { fits } from '../fits'
import { personById } from '../people/people'
import { followedShops } from './follows'
import { type Post, published, typeTexts } from './posts'
import { numberOf, personByNumber, shopOf } from './profiles'

/**
 * A query's values arrive as text, hence Number(find_id) below.
 */
type Texts = { [Name in keyof PostQuery]?: string }

const namesOf = (world: World, user: number) => {
  const { nickname = '' } = personById(world, user) ?? {}
  return [nickname, shopOf(world, user)?.shopname ?? '']
}

/** What somebody likes, the latest like first. */
const likedBy = (world: World, user?: number) =>
  world.likes
    .filter(like => like.type === 'post' && like.user === user)
    .flatMap(({ about }) => published(world).find(({ id }) => id === about) ?? [])

/** The posts that a question is about. */
export function postsFor(world: World, { type, user_no, search, find_id }: Texts, visitor?: number): Post[] {
  const author = user_no ? personByNumber(world, user_no)?.id : undefined
  const posts = published(world)
  // One's own posts appear in any state, so this reads world.posts, where new ones stand last.
  if (type === 'myfind') return world.posts.filter(({ user }) => user === visitor).reverse()
  if (type === 'likes') return likedBy(world, author)
  if (type === 'follow') {
    const shops = followedShops(world, visitor ?? 0).map(shop => shop.user_no)
    return posts.filter(({ user }) => shops.includes(numberOf(world, user)))
  }
  // The video asked for comes first, then the rest. Without find_id, Number gives NaN, which
  // equals no id, and the order stays as it was.
  if (type === 'video') {
    const videos = posts.filter(post => post.type === 'video')
    return [
      ...videos.filter(({ id }) => id === Number(find_id)),
      ...videos.filter(({ id }) => id !== Number(find_id)),
    ]
  }
  // Here find_id leaves a post out instead. An unknown user_no leaves author undefined, which
  // matches no post. Tags are cut so that a search sees words, not markup.
  return posts.filter(
    post =>
      (!user_no || post.user === author) &&
      post.id !== Number(find_id) &&
      fits(search, post.content.replace(/<[^>]+>/g, ''), typeTexts[post.type], ...namesOf(world, post.user)),
  )
}

/**
 * People whose name, or whose shop's, holds what was searched for. Who has left can't be found, and without a search only
 * those stand there who publish.
 */
export function profilesFor(world: World, search = '') {
  // Gathered once, not anew for each person.
  const authors = new Set(published(world).map(({ user }) => user))
  return world.people.filter(
    ({ id, mobile }) => mobile && (search.trim() ? fits(search, ...namesOf(world, id)) : authors.has(id)),
  )
}
