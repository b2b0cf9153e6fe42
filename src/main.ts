import '@/ui/shell/base.css'
import { createApp } from 'vue'
import App from './App.vue'
import { vTo } from './corvex/vTo'
import Home from './pages/index.vue'
import { wash } from './palette'
import { takeOver } from './platform/firstSight'
import { insistOnImages } from './platform/lostPictures'
import { insist } from './platform/insist'
import { back, openPage, prefetch, relaunch, stack, start } from './platform/pages'
import { fetchPart } from './platform/parts'
import { answers } from './platform/request'
import { idle } from './platform/wait'
import { noteInviter } from './store/inviter'
import { restoreStatistics } from './store/statistics'
// The pages that most links lead to need little more than these. A file of their own would take longer.
import './platform/payer'
import './platform/sounds'
import './ui/forms/once'
import './ui/lists/Failure.vue'
import './ui/lists/load'

// A built app has what home needs of the styles in its document.
if (import.meta.env.DEV) await import('./views')

const background = insist(bringBackground)

/** What the gateway tells at once finds somebody who listens by then. */
async function bringBackground() {
  const part = await fetchPart(() => import('./background')).catch(() => undefined)
  background.note(Boolean(part))
  part?.begin()
}

answers.mend = () =>
  import('./platform/complete').then(
    ({ complete }) => complete,
    () => undefined,
  )
insistOnImages()
restoreStatistics()

const app = createApp(App).directive('to', vTo)
// Otherwise, in development, one page's error would end the drawing of all others.
app.config.errorHandler = error => console.error(error)
app.mount('#app')

if (!window.isLeaving)
  void start(Home, { tab: true, bar: 'own', refresh: true, back: wash }).then(() => {
    takeOver()
    noteInviter()
    void idle().then(bringBackground)
    // What tells of a missing network has to be here before it goes missing.
    prefetch('/pages/page/no_network')
  })

// Journeys and the console reach the page stack here.
if (import.meta.env.VITE_APPURL === undefined)
  Object.assign(window, { app: { stack, back, relaunch, open: openPage } })
