import type { Point } from '@/api/stores'
import { environment } from './environment'
import { ask } from './feedback'

const patience = 6000

/** Where the phone is; nothing when it won't tell. `reason` is said before the user is asked to allow it. */
export async function locate(reason: string): Promise<Point | undefined> {
  const permission = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => undefined)
  if (permission?.state === 'prompt') await ask({ title: '提示', content: reason, notice: true })
  return environment === 'wechat' ? fromWechat().catch(fromBrowser) : fromBrowser()
}

async function fromWechat() {
  const { getLocation } = await (await import('./wechat')).openBridge(['getLocation'])
  return new Promise<Point | undefined>(resolve =>
    getLocation({
      type: 'wgs84',
      success: ({ latitude, longitude }) => resolve({ lat: latitude, lng: longitude }),
      fail: () => resolve(undefined),
      cancel: () => resolve(undefined),
    }),
  )
}

const fromBrowser = () =>
  new Promise<Point | undefined>(resolve =>
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve({ lat: coords.latitude, lng: coords.longitude }),
      () => resolve(undefined),
      { timeout: patience, maximumAge: 60_000 },
    ),
  )
