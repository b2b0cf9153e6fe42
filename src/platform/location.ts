import type { Point } from '@/api/stores'
import { askAlipay } from './bridge'
import { environment } from './environment'
import { notify } from './feedback'

const patience = 6000

/** Where the phone is; nothing when it won't tell. `reason` is said before the user is asked to allow it. */
export async function locate(reason?: string): Promise<Point | undefined> {
  const permission = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => undefined)
  if (reason && permission?.state === 'prompt') await notify(reason)
  return environment === 'phone' ? fromBrowser() : bridges[environment]().catch(fromBrowser)
}

const bridges = { wechat: fromWechat, alipay: fromAlipay }

async function fromWechat() {
  const { getLocation } = await (await import('./wechat')).openBridge()
  return new Promise<Point | undefined>(resolve =>
    getLocation({
      type: 'wgs84',
      success: ({ latitude, longitude }) => resolve({ lat: latitude, lng: longitude }),
      fail: () => resolve(undefined),
      cancel: () => resolve(undefined),
    }),
  )
}

async function fromAlipay() {
  const answer = await askAlipay('getCurrentLocation', { requestType: 0, bizType: '%s' })
  // Refused so far: Alipay asks again, and tells why.
  const { latitude, longitude } =
    Number(answer.error) === 11
      ? await askAlipay('showAuthGuide', { bizType: '$s', authType: 'LBS' })
      : answer
  return latitude && longitude ? { lat: Number(latitude), lng: Number(longitude) } : undefined
}

const fromBrowser = () =>
  new Promise<Point | undefined>(resolve =>
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve({ lat: coords.latitude, lng: coords.longitude }),
      () => resolve(undefined),
      { timeout: patience, maximumAge: 60_000 },
    ),
  )
