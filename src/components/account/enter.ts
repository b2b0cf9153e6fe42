import type { Login } from '@/api/user'
import { toast, whileLoading } from '@/platform/feedback'
import { usePage } from '@/platform/page'
import { isPage, leaveFor, type Page, renewPages, stack, topPage } from '@/platform/pages'
import { call, ok, type Reply } from '@/platform/request'
import { storage } from '@/platform/storage'
import { wait } from '@/platform/wait'
import { login, user } from '@/store/user'

/** Where an invitation leads stands among them, but is worth coming back to. */
const isEntry = (url: string) => /^\/pages\/user\/auth\/(?!sendRegister)/.test(url)

/** Names the gateway connection to the server, so that it knows whom it reaches there. */
export const client = () => ({ client_id: storage.get('corvex:chat_client_id') ?? null })

/**
 * Where the login was asked for, as whoever asked has said. With `below`, a page that nobody tells looks below itself, once
 * for all that stands on it.
 */
export function useReturn({ below = false } = {}) {
  const { query } = usePage<'url'>()
  if (below) query.url ??= stack.findLast(page => !isEntry(page.url))?.url
  return query.url
}

/** What every login ends with: the person is known from now on, and stands where the login was asked for, or at a tab. */
export function useEntry() {
  const page = usePage()
  const url = useReturn() ?? ''

  async function goOn(tab = '/pages/user', delay = 0) {
    // Where somebody else's login was lost, their names and addresses stand.
    const lost = storage.get('corvex:lost')
    const foreign = lost?.url === url && ![undefined, user.id].includes(lost.id)
    storage.remove('corvex:lost')
    renewPages()
    const known = !foreign && (await isPage(url)) && !isEntry(url)
    if (!known) await wait(delay)
    const goal = known ? url : tab
    // Nobody who is in has anything left to do at the invitation, unless it asked for the login.
    const isPassed = ({ url }: Page) => url !== goal && url.startsWith('/pages/user/auth/')
    if (topPage() === page) await leaveFor(goal, isPassed)
  }

  async function enter(reply: Login, tab?: string, delay?: number) {
    login(reply)
    toast('登录成功', { icon: 'success' })
    setTimeout(() => void call('GET /index/openAppUpdate', {}), 2000)
    await goOn(tab, delay)
  }

  /** Another tab may have let them in already. */
  const pass = () => Boolean(user.isLogin && url) && goOn()

  /** Enters if the server grants it. */
  async function logIn(asked: Promise<Reply<Login>>, tab?: string, delay?: number) {
    const reply = await whileLoading('登录中', asked)
    if (ok(reply)) await enter(reply.data, tab, delay)
  }

  return { enter, logIn, pass }
}
