import { to, toLogin } from '@/corvex'
import type { Link } from '@/pages'
import { choose } from '@/platform/feedback'
import { user } from '@/store/user'

const ways = {
  video: ['发布短视频', '/pages/apps/find/user/add?type=video'],
  want: ['发布种草', '/pages/apps/find/user/add?type=want'],
  live: ['我要直播', '/pages/shop/live/live'],
  /** The room is told where it comes from. */
  liveFromFeed: ['我要直播', '/pages/shop/live/live?from=1'],
} satisfies Record<string, [name: string, page: Link]>

/** What people can bring into the find feed. They choose one of these ways. */
export async function publish(...offered: (keyof typeof ways)[]) {
  if (!user.isLogin) return toLogin()
  const chosen = offered[await choose(offered.map(way => ways[way][0]))]
  if (chosen) await to(ways[chosen][1])
}
