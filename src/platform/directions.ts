import { settings } from '@/settings'
import { askAlipay } from './bridge'
import { environment } from './environment'
import { choose, toast, whileLoading } from './feedback'
import { leaveApp } from './outside'
import { openOtherApp } from './program'

export interface Place {
  lat: number
  lng: number
  address: string
  /** Where the phone is, if that is known. */
  from?: { lat: number; lng: number }
}

/** Map apps, each with the address by which it shows the way to a place from where the phone is, and their web site. */
export function mapApps({ lat, lng, address, from }: Place, apple: boolean) {
  const name = encodeURIComponent(address)
  const source = encodeURIComponent(settings.mapSource)
  const goal = `&dlat=${lat}&dlon=${lng}&dname=${name}&dev=0&t=0`
  const origin = from ? `${from.lat},${from.lng}` : ''
  const system = apple ? 'ios' : 'andr'
  return [
    {
      title: '高德地图',
      link: apple
        ? `iosamap://path?sourceApplication=${source}${goal}`
        : `amapuri://route/plan/?sid=&did=${goal}`,
      site: `https://uri.amap.com/navigation?to=${lng},${lat},${name}&mode=car&src=${source}`,
    },
    {
      title: '百度地图',
      link: `baidumap://map/direction?origin=${origin}&destination=name:${name}%7Clatlng:${lat},${lng}${apple ? '' : '&coord_type=wgs84'}&mode=driving&src=${system}.baidu.openAPIdemo`,
      site: `https://api.map.baidu.com/marker?location=${lat},${lng}&title=${name}&content=${name}&coord_type=wgs84&output=html&src=webapp.baidu.openAPIdemo`,
    },
    {
      title: '腾讯地图',
      link: `qqmap://map/routeplan?type=drive&to=${name}&tocoord=${lat},${lng}&referer=${source}`,
      site: `https://apis.map.qq.com/uri/v1/routeplan?type=drive&to=${name}&tocoord=${lat},${lng}&referer=${source}`,
    },
  ]
}

/** The browsers of WeChat and Alipay have a map of their own. Has it opened? */
const ownMaps = {
  async wechat(place: Spot) {
    const bridge = import('./wechat').then(({ openBridge }) => openBridge())
    const { openLocation } = await whileLoading('打开中', bridge)
    return new Promise<boolean>(resolve =>
      openLocation({
        ...place,
        scale: 16,
        infoUrl: '',
        success: () => resolve(true),
        cancel: () => resolve(true),
        fail: () => resolve(false),
      }),
    )
  },

  alipay: async (place: Spot) => !(await askAlipay('openLocation', place)).error,
}

interface Spot {
  latitude: number
  longitude: number
  name: string
  address: string
}

async function showOnOwnMap({ lat, lng, address }: Place) {
  if (environment === 'phone') return false
  const spot = { latitude: Number(lat), longitude: Number(lng), name: address, address }
  return ownMaps[environment](spot).catch(() => false)
}

/** Shows the way to a place in a map app of the user's choice, or on the map that the browser brings. */
export async function showDirections(place: Place) {
  if (await showOnOwnMap(place)) return
  const apps = mapApps(place, /iPhone|iPad|Macintosh/.test(navigator.userAgent))
  const app = apps[await choose({ title: '选择地图应用', items: apps.map(({ title }) => title) })]
  if (!app) return
  // The browsers of WeChat and Alipay follow no address of another app.
  if (environment !== 'phone') await leaveApp(app.site)
  else if (!(await openOtherApp(app.link))) toast('请安装地图软件')
}
