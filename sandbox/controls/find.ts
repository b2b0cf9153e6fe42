/*
 * Flags a post as a violation or clears it; without a number, the last post is taken and its
 * number returned.
 */
import { refuse } from '../outcome'
import { deed } from './deed'

export const findDeeds = {
  banPost: deed(
    '作品违规、恢复（不填则是最新的一个）',
    { post: null as number | null, hazard: true },
    (world, { post: id, hazard }) => {
      const post = world.posts.findLast(post => !id || post.id === id) ?? refuse('没有这个作品')
      post.hazard = hazard
      return { post: post.id }
    },
  ),
}
