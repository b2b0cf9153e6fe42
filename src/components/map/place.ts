import type { Link } from '@/pages'
import { to } from '@/corvex'
import { onShow } from '@/platform/page'
import { call, isLost } from '@/platform/request'
import { withQuery } from '@/platform/url'
import { wait } from '@/platform/wait'
import { settings } from '@/settings'
import { sameUser, user } from '@/store/user'

/** Where something is, as the server has it: all texts. */
export interface Place {
  lng: string
  lat: string
  address: string
}

type Spot = Record<'lng' | 'lat', string | number>

/** Where the map begins while nothing better is known. */
const middle: Spot = { lng: 113.75358, lat: 34.74261 }

/** The server may not have heard that this one was taken, and the user has gone on from there. */
let taken = ''
async function drop() {
  if (!isLost(await call('POST /index/setPeriphery', {}))) taken = ''
}

/** Opens one of the pages that show the map. */
export function openMap(page: Link, { lng, lat }: Partial<Spot> = {}) {
  // What lies there afterwards was picked anew, be it the same place.
  if (taken) void drop()
  return to(page, lng && lat ? { lon: lng, lat } : { lon: middle.lng, lat: middle.lat })
}

/** Hands over what the user has picked on the map, once: whenever the page shows, it may be there. */
export const usePickedPlace = (take: (place: Place) => void) =>
  onShow(async () => {
    if (!user.isLogin) return
    const isSame = sameUser()
    const look = (background?: boolean) => call('GET /index/getPeriphery', {}, { background })
    const first = await look(true)
    // Whoever is back from the map would have to pick it again.
    const { code, data } = isLost(first) ? await wait(1000).then(() => look()) : first
    if (code !== 1 || !data?.address || !isSame()) return
    const [lng = '', lat = ''] = data.lonlat.split(',')
    if (data.lonlat !== taken) take({ lng, lat, address: data.address })
    taken = data.lonlat
    await drop()
  })

/** The address of a picture of a place, with a pin on it. */
export function mapPicture({ lng, lat }: Spot, { zoom = 12, height = 200 } = {}) {
  const point = `${lng},${lat}`
  return withQuery(settings.tiandituurl, {
    ...{ center: point, width: 300, height, zoom, layers: 'vec_c,cva_c', markers: point },
    tk: settings.tianditukey,
  })
}
