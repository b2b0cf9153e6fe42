import '@/components/shell/base.css'
import { createApp } from 'vue'
import App from './App.vue'
import { vTo } from './corvex/vTo'
import Home from './pages/index.vue'
import { insistOnImages } from './platform/images'
import * as pages from './platform/pages'
import { call } from './platform/request'
import { storage } from './platform/storage'
import { closeSocket, connectSocket } from './store/chat'
import { initCommon } from './store/common'
import { noteInviter } from './store/inviter'
import { restoreStatistics } from './store/statistics'
import { checkUpdate } from './store/update'

async function countStart() {
  const { code } = await call('GET /index/openAppUpdate', {})
  if (code === 1) console.log('发送请求，累加活跃量')
}

/** The gateway is open only while the app is in the foreground. */
function toForeground() {
  if (!document.hidden) return connectSocket()
  console.log('断开连接')
  closeSocket()
}

// A built app has what home needs of the styles in its document.
if (import.meta.env.DEV) await import('./views')

insistOnImages()
restoreStatistics()
// Home is drawn by then, and its pictures go first. Other pages are still on their way.
setTimeout(() => {
  if (storage.get('userinfo')) void countStart()
  void initCommon()
})

void pages.start(Home).then(() => {
  const app = createApp(App).directive('to', vTo)
  // Otherwise, in development, one page's error would end the drawing of all others.
  app.config.errorHandler = error => console.error(error)
  app.mount('#app')
  noteInviter()
  // What the gateway tells at once has to find somebody who listens.
  toForeground()
  document.addEventListener('visibilitychange', toForeground)
  document.documentElement.dataset.ready = ''
  void checkUpdate()
  // What tells of a missing network has to be here before it goes missing.
  pages.prefetch('/pages/page/no_network')
})

// Journeys and the console reach the page stack here.
if (import.meta.env.VITE_APPURL === undefined)
  Object.assign(window, { app: { ...pages, open: pages.openPage } })
