import type { Post } from '@/api/find'
import { onFind, to } from '@/corvex'
import { prefetch } from '@/platform/pages'

let last: Post | undefined

/** Opens a post that a list knows already: its page shows that at once. */
export function openPost(post: Post, afferent?: 'comments') {
  last = post
  return onFind(post, afferent)
}

/** Opens a video that a list knows already: it plays at once. */
export function openVideo(post: Post) {
  last = post
  return to('/pages/apps/find/details/video', { id: post.id })
}

export const openedPost = (id: number) => (last?.id === id ? last : undefined)

prefetch('/pages/apps/find/details/video')
prefetch('/pages/apps/find/details/details')
