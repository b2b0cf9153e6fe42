import type { Post } from '@/api/find'
import { count } from '@/components/favourites/favourites'
import { useLike } from '@/components/find/likes'
import { msg } from '@/corvex'
import { call } from '@/platform/request'

/**
 * Follows whoever has made a video, or ends it: person and shop are one. `note` shows it; `press` is told what to say
 * once it is granted.
 */
export function useFollow(post: Post, note: (on: boolean) => void) {
  let thanks = ''
  const turn = useLike(
    () => post.isFollow === 1,
    on => {
      note(on)
      if (post.shop) count('concern', on)
    },
    async () => {
      const reply = await call('POST /corvex/find/user/setFindUser', { id: post.user_no, type: 'follow' })
      if (reply.code === 1 && Number(reply.data.data)) msg(thanks)
      return reply
    },
  )
  return function press(words: string) {
    thanks = words
    return turn()
  }
}
