import type { Login } from '@/api/user'
import { usePage } from '@/platform/page'
import { isPage, leaveFor, topPage } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { getChats } from '@/store/chat'
import { login } from '@/store/user'

const isEntry = (url: string) => url.startsWith('/pages/user/auth/')

/** Names the gateway connection to the server, so that it knows whom it reaches there. */
export const client = () => ({ client_id: storage.get<string>('corvex:chat_client_id') ?? null })

/**
 * What every login ends with: the person is known from now on, and stands again where the login was asked for. That
 * address comes in the query; without one it leads to a tab.
 */
export function useEntry() {
  const page = usePage<'url'>()
  const { url = '' } = page.query

  return async (reply: Login, tab: '/pages/index' | '/pages/user', delay = 0) => {
    login(reply)
    void getChats()
    await new Promise(resolve => setTimeout(resolve, delay))
    if (topPage() !== page) return
    await leaveFor(isPage(url) && !isEntry(url) ? url : tab, ({ route }) => isEntry(`/${route}`))
  }
}
