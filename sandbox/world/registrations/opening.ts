/*
 * Turns a registration into a working business. The record is marked approved first, then its shop
 * type picks the path: type 1 becomes a store with goods from the paper and a notice to its owner,
 * and the other goes to openShop with a new password. Both paths take name, picture and city from
 * the same helpers, which fill the gaps in a paper with defaults.
 */
import type { World } from '..'
import type { GoodsRow } from '../../../src/api/registration'
import { parseList } from '../../../src/platform/url'
import { escapeHtml } from '../../../src/ui/forms/paragraphs'
import { number } from '../../question'
import { arePictures, isStored } from '../../uploads'
import { dropEntry } from '../alliance/entries'
import { newPassword, openShop } from '../alliance/shops'
import { tell } from '../chat/notices'
import { nextId, now } from '../clock'
import { enlist } from '../merchants/merchants'
import { storeById } from '../merchants/stores'
import { personById } from '../people/people'
import { cityAt, cityById, pathTo, regionOf } from '../site/regions'
import type { Registration } from './registrations'

// What becomes of a registration that was approved. Everything follows from what was sent.

type Papers = Registration['paper']

/** The smallest region that was named, or the city around the point; and the point, or else the middle of the city. */
function placeOf({ prov_id, area_id, district_id, lat, lng }: Papers) {
  // Missing or unreadable coordinates become 0, which counts below as not given.
  const point = { lat: Number(lat) || 0, lng: Number(lng) || 0 }
  const path = pathTo(regionOf(district_id || area_id || prov_id))
  // A path without a second step asks for id 0, and when no city is found the point decides.
  const city = cityById(path[1]?.id ?? 0) ?? cityAt(point)
  // Both halves are needed: a latitude of 34.7 without a longitude still gives the middle of the
  // city.
  const spot = point.lat && point.lng ? point : { lat: city.lat, lng: city.lng }
  // Without a third step in the path, the city's own id serves as the district.
  return { ...spot, city: city.name, district: path[2]?.id ?? city.id }
}

/**
 * The default keeps split from failing on a paper that has no photos.
 */
const photosOf = ({ environment_pic = '' }: Papers) => environment_pic.split(',').filter(isStored)

/**
 * An empty short name is passed over like a missing one, so the registered name comes next.
 */
const signOf = ({ short_name, reg_name, store_header_pic_image: photo }: Papers) => ({
  shopname: short_name || reg_name || '新店',
  avatar: isStored(photo) ? photo : '',
})

function openStore(world: World, owner: number, paper: Papers) {
  const merchant = enlist(world, owner)
  const { id } = merchant
  // An owner who has a store keeps it as it is: no second store, no goods added again, no notice.
  if (storeById(world, id)) return merchant
  // The store shares the merchant's id, by which storeById finds it, and its goods point to the
  // same id.
  world.stores.push({
    id,
    ...placeOf(paper),
    ...signOf(paper),
    cate_id: number(paper.mcc_id),
    extra: {
      detail_addr: paper.detail_addr ?? '',
      service_phone: paper.service_phone ?? '',
    },
    discount: number(paper.discount),
    free_coupon_rate: number(paper.free_coupon_rate),
    common_coupon_rate: number(paper.common_coupon_rate),
    score: 5,
    business_time: '09:00-21:00',
    ...{ is_free_park: 0, is_wifi: 0, is_charging: 0, is_outward: 0 },
    bio: paper.bio ?? '',
    store_environment: photosOf(paper).slice(0, 3),
    group_qrcode: '',
    own: { is_open_income: 1, min_pay: '20', use_money: '5', user_num: '1' },
    views: 0,
    createtime: now(world),
  })
  // A row needs a title and a picture that passes the check, so a form's blank row adds no goods.
  for (const { title, image } of parseList<GoodsRow>(paper.goods_service))
    if (title && arePictures([image]))
      world.storeGoods.push({
        ...{ id: nextId(world), shop_id: id, title, thumb: image },
        ...{ option: '', market_price: '', type: 2, status: 1 },
      })
  const { shopname } = signOf(paper)
  const where = '收款码在“我的 – 数据中心 – AI门店”里。'
  tell(world, owner, 'notice', '数店已开通', `${shopname}通过审核，顾客可以到店扫码付款了。${where}`)
  return merchant
}

/** Makes a merchant of whoever has registered, with a store around the corner or a shop in the mall. */
export function approve(world: World, registration: Registration) {
  const { user, kind, shop_type, paper } = registration
  Object.assign(registration, { audit_status: 'Y', audit_desc: '', is_edit: 0 })
  dropEntry(world, user)
  if (shop_type === 1) return openStore(world, user, paper)
  // The person is looked up only if the paper names no contact number, and must exist then.
  const mobile = paper.contact_mobile_no || personById(world, user)!.mobile
  // The bio is escaped before it is wrapped as a paragraph, while a store keeps its bio as typed.
  return openShop(
    world,
    { user, mobile, password: newPassword() },
    {
      ...signOf(paper),
      city: placeOf(paper).city,
      bio: `<p>${escapeHtml(paper.bio ?? '')}</p>`,
      state: kind === 'company' ? 1 : 0,
      discount: number(paper.discount),
    },
  )
}
