// What goes on behind the pages, whichever shows. No drawing waits for it, so it comes after the first load.
import './components/chat/unsent'
import './platform/today'
import './platform/touches'
// What tells of a missing network has to be here before it goes missing.
import './ui/basic/EmptyPicture.vue'
import './ui/shell/focus'
import { environment } from './platform/environment'
import { fetchPart } from './platform/parts'
import { payer } from './platform/payer'
import { call } from './platform/request'
import { replaceInviters } from './platform/share'
import { storage } from './platform/storage'
import { closeSocket, connectSocket } from './store/chat'
import { initCommon } from './store/common'
import { checkUpdate } from './store/update'

async function countStart() {
  const { code } = await call('GET /index/openAppUpdate', {})
  if (code === 1) console.log('发送请求，累加活跃量')
}

function toForeground() {
  if (!document.hidden) return connectSocket()
  console.log('断开连接')
  closeSocket()
}

/** The next start takes Vue from a file that is there by then, and that the browser keeps compiled. */
function keepVue() {
  const file = window.vue?.file
  if (!file || storage.get('corvex:vue') === file) return
  const link = Object.assign(document.createElement('link'), { rel: 'prefetch', as: 'script', href: file })
  link.onload = () => storage.set('corvex:vue', file)
  document.head.append(link)
}

/**
 * WebKit enlarges a page when a field with small letters is tapped, and leaves it so. This keeps it from that, and Safari
 * lets fingers zoom all the same. Other phones would forbid that. iPads say that they are a Mac.
 */
function keepSize() {
  if (/iPhone|iPad|Macintosh/.test(navigator.userAgent))
    document.querySelector<HTMLMetaElement>('meta[name=viewport]')!.content += ', maximum-scale=1'
}

const fetchPayer = () => fetchPart(() => import('./components/account/payer'))

export function begin() {
  keepSize()
  payer.name = () =>
    fetchPayer().then(
      ({ namePayer }) => namePayer(),
      () => false,
    )
  // Their browser may have left to ask, and be back.
  if (storage.get('corvex:asked')?.purpose === 'payment')
    fetchPayer().then(({ meetPayer }) => meetPayer(), console.warn)
  if (storage.get('userinfo')) void countStart()
  void initCommon()
  void checkUpdate()
  toForeground()
  if (environment === 'wechat') replaceInviters()
  document.addEventListener('visibilitychange', toForeground)
  document.documentElement.dataset.ready = ''
  // The pages that links lead to come first.
  setTimeout(keepVue, 10_000)
}
