import type { World } from '..'
import type { StoredSetting, StoreSetting } from '../../../src/api/console'
import { refuse } from '../../outcome'
import { arePictures } from '../../uploads'
import { wholeFen } from '../money/ledger'
import { readName } from '../people/names'
import { pathTo } from '../site/regions'
import { shownGoods } from './storeGoods'
import { type Store, storeDetail } from './stores'

// What a store tells about itself: customers read it at the counter and in the directory, its owner changes it.

export function settingOf(world: World, store: Store): StoredSetting {
  const { extra, city, lng, lat, ...told } = storeDetail(world, store)
  const [province, town, area] = pathTo(store.district)
  return {
    ...{ ...told, ...extra, ...store.own },
    group_qrcode: store.group_qrcode,
    ...{ prov_id: province!.id, prov_name: province!.name, city_id: town!.id, city_name: city },
    ...{ area_id: area?.id ?? 0, area_name: area?.name ?? '' },
    ...{ lng: String(lng), lat: String(lat) },
    use_coupon_rate: store.common_coupon_rate,
    free_goods_title: shownGoods(world, store.id).find(({ type }) => type === 1)?.title ?? null,
  }
}

type Check = (value: unknown, store: Store) => unknown

const text =
  (name: string, most: number, least = 0) =>
  (value: unknown) => {
    const text = typeof value === 'string' ? value.trim() : ''
    return text.length >= least && text.length <= most ? text : refuse(`${name}不符合要求`)
  }
const flag: Check = value => (Number(value) === 1 ? 1 : 0)
const rate =
  (name: string, ...rates: number[]): Check =>
  value =>
    rates.includes(Number(value)) ? Number(value) : refuse(`请选择${name}`)
const degrees =
  (most: number): Check =>
  value =>
    Math.abs(Number(value || NaN)) <= most ? Number(value) : refuse('请重新选择地图位置')
const isNoFigure = '请填写正确的数字'
const amount: Check = value => wholeFen(value, { refusal: isNoFigure, least: 0, most: 999_999.99 }).toFixed()
const count: Check = value =>
  typeof value !== 'object' && /^\d{1,6}$/.test(String(value)) ? String(value) : refuse(isNoFigure)

/** Pictures lie on the storage, or were there before. */
const picture =
  (known: (store: Store) => string[]): Check =>
  (value, store) =>
    value === '' || known(store).includes(String(value)) || arePictures([value])
      ? value
      : refuse('请重新上传图片')

/** The region and the discount are read apart. */
type Apart = 'rate' | `${'prov' | 'city' | 'area'}_${'id' | 'name'}`

const checks: Record<Exclude<keyof StoreSetting, Apart>, Check> = {
  avatar: picture(({ avatar }) => [avatar]),
  shopname: value => readName(text('店铺名称', 30, 1)(value), '店铺名称'),
  business_time: text('营业时间', 30, 1),
  is_free_park: flag,
  is_wifi: flag,
  is_outward: flag,
  is_charging: flag,
  is_open_income: flag,
  store_environment(value, store) {
    const photos = Array.isArray(value) ? value : []
    if (!photos.length || photos.length > 3) refuse('请上传店铺图片')
    const check = picture(({ store_environment }) => store_environment)
    return photos.map(photo => check(photo || undefined, store))
  },
  group_qrcode: picture(({ group_qrcode }) => [group_qrcode]),
  service_phone: text('店铺手机号', 20),
  detail_addr: text('详细地址', 80),
  bio: text('店铺描述', 500),
  lng: degrees(180),
  lat: degrees(90),
  common_coupon_rate: rate('联盟券抵扣比例', 0, 3, 5),
  free_coupon_rate: rate('免费券打折比例', 0, 5, 10, 15),
  min_pay: amount,
  use_money: amount,
  user_num: count,
}

const discountRate = rate('打折比例', 3, 5, 10, 15, 20)

/** Where it lies, by the smallest region that was named. */
function placeOf({ prov_id, city_id, area_id }: Partial<StoreSetting>) {
  const path = pathTo(Number(area_id || city_id || prov_id))
  return path.length > 1 ? { district: path.at(-1)!.id, city: path[1]!.name } : refuse('请选择地区')
}

/** Changes what was sent of a store's settings, and nothing where a part of it can't be. */
export function changeSetting(store: Store, changes: Partial<StoreSetting>) {
  const known = Object.entries(changes).flatMap(([name, value]) => {
    const check = Object.hasOwn(checks, name) && checks[name as keyof typeof checks]
    return check ? [[name, check(value, store)] as const] : []
  })
  const place = changes.city_id === undefined ? {} : placeOf(changes)
  const discount = changes.rate === undefined ? {} : { discount: discountRate(changes.rate, store) }
  for (const [name, value] of known) {
    const part = [store.extra, store.own].find(part => name in part) ?? store
    Object.assign(part, { [name]: value })
  }
  Object.assign(store, place, discount)
}
