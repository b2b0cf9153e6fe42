// Stands in the built document itself: who opens the app at home has its contents on their way before its code.
import type { Endpoint } from './api'
import { pictures, questions } from './components/home/questions'
import { portrait } from './corvex/pictures'
import { isServed } from './platform/parts'
import { storage } from './platform/storage'
import { wait } from './platform/wait'
import { askAhead } from './platform/wire'

const fetchPicture = (address: string) => void (new Image().src = address)

if (/^(#\/?(pages\/index)?(\?.*)?)?$/.test(location.hash)) {
  for (const [endpoint, fields] of Object.values(questions))
    askAhead(endpoint, fields, data => {
      const find = pictures[endpoint as Endpoint] as ((data: unknown) => string[]) | undefined
      find?.(data).forEach(fetchPicture)
    })
  fetchPicture(portrait(storage.get('userinfo')?.avatar))
}

/** The app got lost on its way here, or went with the release that this document is of. */
async function startAnew() {
  await wait(2000)
  if (await isServed()) location.reload()
  else void startAnew()
}
const isApp = (target: EventTarget | null) => target instanceof HTMLScriptElement && target.type === 'module'
addEventListener('error', ({ target }) => isApp(target) && void startAnew(), true)
