import type { Post, PostComment, Turned } from '@/api/find'
import { to, toLogin } from '@/corvex'
import { call, mapReply, type Reply } from '@/platform/request'
import { user } from '@/store/user'
import { useSwitch } from '@/ui/forms/switch'

/** Likes something, or ends it; guests sign in first. */
function useLike(
  signIn: () => unknown,
  isOn: () => boolean,
  note: (on: boolean) => void,
  ask: () => Promise<Reply<Turned>>,
  look?: () => Promise<Reply<number>>,
) {
  const turn = useSwitch(isOn, note, () => mapReply(ask(), ({ data }) => data), look)
  return () => (user.isLogin ? turn() : signIn())
}

/** `const like = usePostLike(() => post)` */
export const usePostLike = (post: () => Post, signIn: () => unknown = () => to('/pages/user/auth/auth')) =>
  useLike(
    signIn,
    () => post().isLike === 1,
    on => Object.assign(post(), { isLike: on ? 1 : 0, likes: post().likes + (on ? 1 : -1) }),
    () => call('POST /corvex/find/user/setFindUser', { id: String(post().id), type: 'likes' }),
    () => mapReply(call('GET /corvex/find/find/getDetails', { id: post().id }), ({ isLike }) => isLike),
  )

export const useCommentLike = (comment: () => PostComment) =>
  useLike(
    () => toLogin(),
    () => comment().hasLike,
    on => Object.assign(comment(), { hasLike: on, like: comment().like + (on ? 1 : -1) }),
    () => call('POST /corvex/find/comments/setLike', { id: comment().id }),
  )
