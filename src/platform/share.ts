import { effectScope, watch } from 'vue'
import { environment } from './environment'
import { present, whileLoading } from './feedback'
import { topPage, type Page } from './pages'
import { storage } from './storage'
import { wait } from './wait'

/** Where a card goes: to a friend's chat, to all friends, to the public. */
export type Scene = 'chat' | 'timeline' | 'weibo'

/** What is sent. */
export interface Message {
  title?: string
  text?: string
  image?: string
  href?: string
  media?: string
  program?: { id: string; path: string }
}

/** The scenes that can be reached from here. */
export const scenes: Scene[] =
  environment === 'alipay'
    ? []
    : environment === 'wechat'
      ? ['chat', 'timeline']
      : ['chat', 'timeline', 'weibo']

const offer = (message: Message) =>
  import('./wechat').then(({ setShare }) => setShare(message)).catch(error => console.warn('share', error))

/**
 * Whoever passes on a link that a friend has sent invites people to themselves, if they are known here. One to the friend's
 * records stays: it names whose they are.
 */
function passedOn(url: string) {
  const code = storage.get('userinfo')?.invite_code
  return code && !/[?&]view_code=/.test(url) ? url.replace(/([?&]invite_code=)[^&]*/, `$1${code}`) : url
}

const cardOf = (page?: Page): Message => ({
  title: page?.window.title || 'DovenaKTZ',
  href: `${location.origin}${location.pathname}#${passedOn(page?.url ?? '')}`,
})

let withdraw: (() => void) | undefined

/**
 * What the menu of WeChat's own browser sends while the page is on top; every other page goes by its own address.
 * Alipay's menu sends the address as it stands. Elsewhere a page is shared by its buttons.
 */
export async function setCard(message: Message) {
  if (environment === 'alipay' && message.href)
    history.replaceState(history.state, '', location.pathname + new URL(message.href).hash)
  if (environment !== 'wechat') return
  withdraw?.()
  // Not a part of the page that sets it: it outlives that.
  withdraw = effectScope(true).run(() => watch(topPage, page => void offer(cardOf(page))))
  await offer(message)
}

/** Left alone, WeChat's menu sends the address of a page with the code of who has sent it before. */
export const replaceInviters = () =>
  watch(
    topPage,
    page => {
      // Once a page has named a card, all others have theirs.
      if (page && !withdraw && passedOn(page.url) !== page.url) void setCard(cardOf(page))
    },
    { immediate: true },
  )

/**
 * WeChat's own browser sends from its menu and is told what. Everywhere else the card is shown as the friend will see
 * it, and leaves through what the phone offers. Journeys hear of it by the event `shared`.
 */
export async function share(message: Message, scene: Scene) {
  if (environment === 'wechat') {
    const page = topPage()
    // A card that comes later still counts.
    await whileLoading('正在准备分享', Promise.race([setCard(message), wait(4000)]))
    return page === topPage() && present('ShareGuide', { scene })
  }
  const sent = await present<boolean>('SharePreview', { message, scene })
  if (sent) dispatchEvent(new CustomEvent('shared', { detail: { ...message, scene } }))
}
