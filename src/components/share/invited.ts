import { back, toLogin } from '@/corvex'
import { onShow } from '@/platform/page'
import { user } from '@/store/user'

/**
 * Loads a page that a share link has opened. A visitor signs in first and finds the page loaded on coming back; without
 * a login the way leads home.
 */
export function useInvited(load: () => unknown) {
  let state: 'new' | 'asked' | 'loaded' = 'new'
  onShow(() => {
    if (state === 'loaded') return
    if (!user.isLogin && state === 'asked') return back()
    state = user.isLogin ? 'loaded' : 'asked'
    void (user.isLogin ? load() : toLogin())
  })
}
