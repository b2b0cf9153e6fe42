import { toLogin } from '@/corvex'
import { useOnce } from '@/ui/forms/once'
import { wasDone } from '@/ui/forms/surely'
import { toast, whileLoading } from '@/platform/feedback'
import { useOnTop } from '@/platform/page'
import { leaveFor } from '@/platform/pages'
import { call } from '@/platform/request'
import { withQuery } from '@/platform/url'
import { wait } from '@/platform/wait'
import { cart } from '@/store/cart'
import { logout } from '@/store/chat'
import { sameUser, user } from '@/store/user'
import { forgetAll } from './cache'

/** Signs out, and goes on once that could be read. */
export function useLogout(next: () => unknown) {
  const onTop = useOnTop()
  return useOnce(async () => {
    void logout()
    toast('退出成功')
    await wait(1000)
    if (onTop()) await next()
  })
}

/** Closes the account for good, and forgets everything on this phone. `refused` shows what stands in the way. */
export function useFarewell(done: () => void, refused: (reasons: string[]) => void) {
  const onTop = useOnTop()
  return useOnce(async () => {
    if (!user.token) return toLogin('/pages/user')
    const isSame = sameUser()
    // The login ends with the account.
    const hasEnded = async () => (await call('GET /corvex/token/check', {})).code === 0
    const asked = call('GET /corvex/user/delUser', {}).then(reply => ({ ...reply, told: reply.code === 0 }))
    if (!(await whileLoading('正在注销...', wasDone(asked, hasEnded)))) {
      const { code, msg } = await asked
      if (code === 0) refused(msg.split('\n'))
      return
    }
    if (!isSame()) return
    void logout()
    cart.empty()
    // The cart writes itself down once it is empty.
    await wait(0)
    forgetAll()
    done()
    toast('注销成功')
    await wait(1000)
    // Whoever turns back there finds no page that was theirs and asks for a login again.
    const login = withQuery('/pages/user/auth/phone', { url: '/pages/user' })
    if (onTop()) await leaveFor(login, ({ window }) => !window.tab)
  })
}
