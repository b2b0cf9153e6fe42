// What has to do with addresses outside of the app, apart from what home needs of that: see `sites`.

import { settled } from './pages'

/** Goes on to an address outside of the app. A step back in the browser's history would end the way there. */
export async function leaveApp(address: string, way: 'assign' | 'replace' = 'assign') {
  await settled()
  location[way](address)
}

/** What a page from outside may do in its frame. One from the app's own server would see all that the app stores. */
export function frameRights(address: string) {
  const { origin } = Object.assign(document.createElement('a'), { href: address })
  const rights = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox allow-downloads'
  return origin === location.origin ? rights : `${rights} allow-same-origin`
}
