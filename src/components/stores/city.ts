import { ref, shallowRef } from 'vue'
import type { CityRow } from '@/api/common'
import type { Point, StoreCity } from '@/api/stores'
import { locate } from '@/platform/location'
import { call } from '@/platform/request'
import { storage } from '@/platform/storage'

const reason = '请允许使用位置权限,我们需要获取到您设备的地区信息，用来推荐周边服务。'

/** The city that was looked at last. */
export const lastCity = () => storage.get('addressTuanDian')

/** The point around which stores are looked for; around the platform's own as long as no city is known. */
export const centre = (): Point => {
  const { lat, lng } = lastCity() ?? { lat: 34.747852, lng: 113.765573 }
  return { lat, lng }
}

/** The city whose stores are shown: the one around the phone, until another is picked. */
export function useCity(changed: () => unknown) {
  const city = shallowRef<CityRow & Partial<StoreCity>>()
  /** Nobody knows where to look: the phone won't tell, and no city was ever chosen. */
  const lost = ref(false)
  let question = 0

  /** Looks around a point. A city that was picked serves as it is where nothing more is known of it. */
  async function look(point: Point, picked?: CityRow) {
    const mine = ++question
    const found = (await cityAt(point)) ?? picked
    if (mine !== question) return
    lost.value = !found && !city.value
    if (!found) return
    storage.set('addressTuanDian', (city.value = found))
    changed()
  }

  async function find() {
    const mine = question
    const known = lastCity()
    const point = (await locate(known ? undefined : reason)) ?? known
    if (mine !== question) return
    if (point) await look(point)
    else lost.value = true
  }

  function pick(picked: CityRow) {
    city.value = picked
    return look(picked, picked)
  }

  return { city, lost, find, pick }
}

async function cityAt({ lat, lng }: Point) {
  const place = await call('POST /index/getAddressByBaidu', { lat, lng })
  if (place.code !== 1 || !place.data.location?.lat || !place.data.location.lng) return
  const { location, addressComponent } = place.data
  storage.set('address', addressComponent)
  const { code, data } = await call('POST /index/regeo', { location: `${location.lat},${location.lng}` })
  return code === 1 ? data : undefined
}
