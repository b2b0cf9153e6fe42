import type { Point } from '@/api/stores'
import { askAlipay } from './bridge'
import { environment } from './environment'
import { notify } from './feedback'

type Hear = (point: Point) => unknown

/** How long somebody waits, and how long a phone may look for its first fix, in ms: indoors that takes a while. */
const [patience, endurance] = [6000, 60_000]

/**
 * Where the phone is; nothing when it won't tell, or not soon. `found` hears of it also later than that. `reason` is said
 * before the user is asked to allow it.
 */
export async function locate(found?: Hear, reason?: string) {
  const permission = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => undefined)
  if (reason && permission?.state === 'prompt') await notify(reason)
  const ask = () => fromBrowser(found)
  const point = await (environment === 'phone' ? ask() : bridges[environment]().catch(ask))
  if (point) found?.(point)
  return point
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

const fromBrowser = (late?: Hear) =>
  new Promise<Point | undefined>(resolve => {
    const look = (timeout: number, tell: Hear) =>
      navigator.geolocation.getCurrentPosition(
        ({ coords }) => tell({ lat: coords.latitude, lng: coords.longitude }),
        ({ code, PERMISSION_DENIED }) => {
          resolve(undefined)
          if (late && timeout === patience && code !== PERMISSION_DENIED) look(endurance, late)
        },
        { timeout, maximumAge: 60_000 },
      )
    look(patience, resolve)
  })
