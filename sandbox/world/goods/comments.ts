import type { World } from '..'
import type * as api from '../../../src/api/product'
import { personById } from '../people/people'

/** What a buyer thinks of the goods. */
export interface Comment {
  id: number
  user: number
  goods_id: number
  /** 1 to 5 stars. */
  score: number
  content: string
  /** The variant that was bought, value by value. */
  suk: string
  images: string[]
  createtime: number
}

/** The latest first. */
const commentsThat = (world: World, fit: (comment: Comment) => boolean) =>
  world.comments.filter(fit).sort((a, b) => b.createtime - a.createtime || b.id - a.id)

export const commentsOn = (world: World, goods: number) =>
  commentsThat(world, ({ goods_id }) => goods_id === goods)

export const commentsBy = (world: World, person: number) => commentsThat(world, ({ user }) => user === person)

/** What buyers often say, found by how they say it. */
const tags: Record<string, RegExp> = {
  物流快: /快递|物流|发货|第二天|隔天/,
  会回购: /回购|再买|第二次|又买|囤/,
  包装用心: /包装|礼盒|没碎|没压坏|完好/,
  价格实在: /便宜|划算|价位|值/,
  送人合适: /送(妈|爸|岳|客|朋|人|给)|礼物/,
}

const kinds: Record<string, (comment: Comment) => boolean> = {
  good: ({ score }) => score > 3,
  pertinent: ({ score }) => score === 3,
  poor: ({ score }) => score < 3,
  figure: ({ images }) => images.length > 0,
}

/** Comments of a kind ("good", "figure" ...), or with something often said; all without a tag. */
export function tagged(comments: Comment[], tag: string) {
  if (Object.hasOwn(kinds, tag)) return comments.filter(kinds[tag]!)
  return Object.hasOwn(tags, tag) ? comments.filter(({ content }) => tags[tag]!.test(content)) : comments
}

export const countTags = (comments: Comment[]) =>
  Object.fromEntries(
    Object.keys(tags)
      .map(tag => [tag, tagged(comments, tag).length] as const)
      .filter(([, count]) => count),
  )

/** How many there are of each kind. */
export function countKinds(comments: Comment[]): api.CommentCounts {
  const count = (kind: string) => tagged(comments, kind).length
  const total = comments.length
  return {
    rate: total && Math.floor((count('good') / total) * 100),
    total,
    good: count('good'),
    pertinent: count('pertinent'),
    poor: count('poor'),
    figure: count('figure'),
  }
}

/** The comment as the app gets it. */
export function commentRecord(world: World, comment: Comment): api.Comment {
  const { avatar = '', nickname = '匿名用户' } = personById(world, comment.user) ?? {}
  return { ...comment, user: { avatar, nickname } }
}
