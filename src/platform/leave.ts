import { settled } from './pages'

/** Goes on to an address outside of the app. A step back in the browser's history would end the way there. */
export async function leaveApp(address: string, way: 'assign' | 'replace' = 'assign') {
  await settled()
  location[way](address)
}
