import { ref, shallowRef } from 'vue'
import type { CityRow } from '@/api/common'
import type { Point, StoreCity } from '@/api/stores'
import { ask } from '@/platform/feedback'
import { locate } from '@/platform/location'
import { useOnTop } from '@/platform/page'
import { call } from '@/platform/request'
import { storage } from '@/platform/storage'
import type { PagedList } from '@/ui/lists/paged'

const reason = '请允许使用位置权限,我们需要获取到您设备的地区信息，用来推荐周边服务。'

/** The city that was looked at last. */
export const lastCity = () => storage.get('addressTuanDian')

/** The point around which stores are looked for; around the platform's own as long as no city is known. */
export const centre = (): Point => {
  const { lat, lng } = lastCity() ?? { lat: 34.747852, lng: 113.765573 }
  return { lat, lng }
}

/** How often somebody has picked a city, on whatever page. */
let picks = 0

/**
 * The city whose stores a list shows: the one around the phone, until another is picked. Where `mayLocate` says no, it is
 * the one that was looked at last. With `asks`, that one only makes way for another city when the user wants it.
 */
export function useCity(
  list: Pick<PagedList<unknown>, 'renew' | 'restart'>,
  { mayLocate, asks }: { mayLocate?: () => Promise<boolean>; asks?: boolean } = {},
) {
  const city = shallowRef<CityRow & Partial<StoreCity>>()
  /** Nobody knows where to look: the phone won't tell, and no city was ever chosen. */
  const lost = ref(false)
  let question = 0
  let searches = 0
  /** Where the phone was found, and the cities that the user didn't want to change to. */
  let here = ''
  const declined = new Set<string>()
  const onTop = useOnTop()

  /** Whoever comes back to the same city finds their place. */
  function show(found: CityRow) {
    const isSame = city.value?.id === found.id
    storage.set('addressTuanDian', (city.value = found))
    void (isSame ? list.renew() : list.restart())
  }

  /** Looks around a point. A city that was picked serves as it is where nothing more is known of it. */
  async function look(point: Point, picked?: CityRow, accepts?: (city: string) => Promise<boolean>) {
    const mine = ++question
    const found = (await cityAt(point, accepts)) ?? picked
    if (mine !== question) return
    lost.value = !found && !city.value
    if (found) show(found)
  }

  async function find() {
    const [mine, search, picked] = [question, ++searches, picks]
    const known = lastCity()
    let isLate = false
    /** Still counts, unless somebody has picked a city meanwhile. */
    function hear(late: Point) {
      const isNews = async (name: string) =>
        name !== city.value?.name && (!asks || (await isWanted(name, known)))
      if (isLate && search === searches && picked === picks)
        void look(late, city.value ? undefined : known, isNews)
    }
    const point = (await mayLocate?.()) !== false && (await locate(hear, known ? undefined : reason))
    isLate = true
    if (mine !== question) return
    if (point && asks) await look(point, known, name => isWanted(name, known))
    else if (point || known) await look(point || known!)
    else lost.value = true
  }

  async function isWanted(name: string, known?: CityRow) {
    here = name
    if (!known || name === known.name) return true
    if (declined.has(name) || !onTop()) return false
    const isWanted = await ask({ title: '提示', content: `是否切换到当前城市${name}` })
    if (!isWanted) declined.add(name)
    return isWanted
  }

  function pick(picked: CityRow) {
    picks++
    declined.add(here)
    // It takes a moment to learn more of it.
    show(picked)
    return look(picked, picked)
  }

  return { city, lost, find, pick }
}

async function cityAt({ lat, lng }: Point, accepts?: (city: string) => Promise<boolean>) {
  const place = await call('POST /index/getAddressByBaidu', { lat, lng })
  if (place.code !== 1 || !place.data.location?.lat || !place.data.location.lng) return
  const { location, addressComponent } = place.data
  if (accepts && !(await accepts(addressComponent.city))) return
  storage.set('address', addressComponent)
  const { code, data } = await call('POST /index/regeo', { location: `${location.lat},${location.lng}` })
  return code === 1 ? data : undefined
}
