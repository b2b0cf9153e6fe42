import type { Shared } from '@/api/share'
import { back, toLogin } from '@/corvex'
import { onShow, usePage } from '@/platform/page'
import { user } from '@/store/user'

/**
 * Loads a page that a share link has opened, once or at every visit. A visitor signs in first and finds the page loaded on
 * coming back; without a login the way leads home.
 */
export function useInvited(load: () => unknown, { everyVisit = false } = {}) {
  let state: 'new' | 'asked' | 'loaded' = 'new'
  onShow(() => {
    if (state === 'loaded' && !everyVisit) return
    if (!user.isLogin && state !== 'new') return back()
    state = user.isLogin ? 'loaded' : 'asked'
    void (user.isLogin ? load() : toLogin())
  })
}

/**
 * Whose records a page shows, to send with each question about them: those of the friend whose `recordsLink` has
 * led here.
 */
export function useShared(): Shared {
  const { invite_code = '', view_code = '' } = usePage<'invite_code' | 'view_code'>().query
  return { from: 1, invite_code, view_code }
}
