import { settings } from '@/settings'
import { choose, toast } from './feedback'
import { openOtherApp } from './program'

export interface Place {
  lat: number
  lng: number
  address: string
}

/** Map apps, each with the address by which it shows the way to a place from where the phone is. */
export function mapApps({ lat, lng, address }: Place, apple: boolean) {
  const name = encodeURIComponent(address)
  const source = encodeURIComponent(settings.mapSource)
  const goal = `&dlat=${lat}&dlon=${lng}&dname=${name}&dev=0&t=0`
  const system = apple ? 'ios' : 'andr'
  return [
    {
      title: '高德地图',
      link: apple
        ? `iosamap://path?sourceApplication=${source}${goal}`
        : `amapuri://route/plan/?sid=&did=${goal}`,
    },
    {
      title: '百度地图',
      link: `baidumap://map/direction?destination=name:${name}%7Clatlng:${lat},${lng}${apple ? '' : '&coord_type=wgs84'}&mode=driving&src=${system}.baidu.openAPIdemo`,
    },
    {
      title: '腾讯地图',
      link: `qqmap://map/routeplan?type=drive&to=${name}&tocoord=${lat},${lng}&referer=${source}`,
    },
  ]
}

/** Shows the way to a place in a map app of the user's choice. */
export async function showDirections(place: Place) {
  const apps = mapApps(place, /iPhone|iPad|Macintosh/.test(navigator.userAgent))
  const app = apps[await choose({ title: '选择地图应用', items: apps.map(({ title }) => title) })]
  if (app && !(await openOtherApp(app.link))) toast('请安装地图软件')
}
