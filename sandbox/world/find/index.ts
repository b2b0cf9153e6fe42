/*
 * Ties each kind of record in the find feed to what seeds it. Comments are made from posts, and
 * likes from both, so the keys stand in that order.
 */
import type { Seeds } from '..'
import type { PostComment } from './comments'
import { seedFollows } from './demo/follows'
import { seedLikes, seedPostComments } from './demo/echo'
import { seedPosts } from './demo/posts'
import type { Follow } from './follows'
import type { Like } from './likes'
import type { Post } from './posts'
import type { Ground } from './themes'
import type { Video } from './videos'

export interface FindRecords {
  posts: Post[]
  postComments: PostComment[]
  likes: Like[]
  follows: Follow[]
  videos: Video[]
  grounds: Ground[]
}

export const find: Seeds<FindRecords> = {
  posts: seedPosts,
  postComments: seedPostComments,
  likes: seedLikes,
  follows: seedFollows,
  // Nothing is uploaded at the start.
  videos: () => [],
  grounds: () => [],
}
