import type { Login } from '@/api/user'
import { toast } from '@/platform/feedback'
import { usePage } from '@/platform/page'
import { isPage, leaveFor, renewPages, stack, topPage } from '@/platform/pages'
import { call } from '@/platform/request'
import { storage } from '@/platform/storage'
import { wait } from '@/platform/wait'
import { login } from '@/store/user'

const isEntry = (url: string) => url.startsWith('/pages/user/auth/')

/** Names the gateway connection to the server, so that it knows whom it reaches there. */
export const client = () => ({ client_id: storage.get<string>('corvex:chat_client_id') ?? null })

/** Where the login was asked for. The page for accounts of other services looks below itself, the others are told. */
export function useReturn() {
  const { route, query } = usePage<'url'>()
  if (query.url || route !== 'pages/user/auth/auth') return query.url
  return stack.findLast(page => !isEntry(page.url))?.url
}

/** What every login ends with: the person is known from now on, and stands where the login was asked for, or at a tab. */
export function useEntry() {
  const page = usePage()
  const url = useReturn() ?? ''

  return async (reply: Login, tab: '/pages/index' | '/pages/user', delay = 0) => {
    login(reply)
    toast('登录成功', { icon: 'success' })
    setTimeout(() => void call('GET /index/openAppUpdate', {}), 2000)
    const goal = isPage(url) && !isEntry(url) ? url : undefined
    if (!goal) await wait(delay)
    if (topPage() !== page) return
    renewPages({ keepTyped: true })
    await leaveFor(goal ?? tab, ({ route }) => isEntry(`/${route}`))
  }
}
