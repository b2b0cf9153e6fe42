import type { Post } from '@/api/find'
import { onFind } from '@/corvex'
import { prefetch } from '@/platform/pages'

let last: Post | undefined

/** Opens a post that a list knows already: its page shows that at once. */
export function openPost(post: Post, afferent?: 'comments') {
  last = post
  return onFind(post, afferent)
}

export const openedPost = (id: number) => (last?.id === id ? last : undefined)

prefetch('/pages/apps/find/details/details')
