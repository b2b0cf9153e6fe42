/*
 * Keeps everybody's delivery addresses in one list of the world, each with the id of its owner.
 * Lookups go through the owner's part of that list, so the id of somebody else's address is not
 * found. No more than one address of a person is the default: saving one as such clears the
 * others, and removing it passes the mark on. The seed turns short lines into full addresses with
 * the ids of their regions.
 */
import type { World } from '.'
import type { Address, AddressDraft } from '../../src/api/address'
import { regions } from '../../src/static/regions'
import { refuse } from '../outcome'
import { nextId } from './clock'
import { isMobile } from '../../src/forms/rules'
import { demo } from './people'

export interface OwnedAddress extends Address {
  user: number
}

/**
 * The array is new but its addresses are the stored ones, so setting a field on them changes the
 * world.
 */
export const addressesOf = (world: World, user: number) =>
  world.addresses.filter(address => address.user === user)

/** Where a parcel goes: the chosen address, else the default one. */
export const shippingAddress = (world: World, user: number, id?: number) =>
  addressesOf(world, user).find(address => (id ? address.id === id : address.default))

export function saveAddress(world: World, user: number, draft: AddressDraft): Address {
  const book = addressesOf(world, user)
  const old = draft.id ? book.find(address => address.id === draft.id) : undefined
  if (draft.id && !old) refuse('地址不存在')
  if (!draft.name || !draft.city || !draft.address) refuse('请填写完整的收货信息')
  if (!isMobile(draft.mobile)) refuse('手机号码不正确')
  // Later parts win: what the draft leaves out comes from the old address, then from the blanks.
  // Id and owner stand last, so a draft can't set them.
  const saved = { ...blank, ...old, ...draft, id: old?.id ?? nextId(world), user }
  saved.default = draft.default || !book.length ? 1 : 0
  if (saved.default) for (const address of book) address.default = 0
  // An edited address keeps its place, and a new one goes first.
  world.addresses = old
    ? world.addresses.map(address => (address === old ? saved : address))
    : [saved, ...world.addresses]
  return saved
}

export function removeAddress(world: World, user: number, id: number) {
  const gone = addressesOf(world, user).find(address => address.id === id) ?? refuse('地址不存在')
  world.addresses = world.addresses.filter(address => address !== gone)
  // Read again after the removal, or the removed address could be chosen as its own successor.
  const [next] = addressesOf(world, user)
  if (gone.default && next) next.default = 1
}

const blank = {
  country: '中国',
  address_name: '',
  address_full: '',
  citycode: '',
  adcode: '',
  location: '',
}

type Line = [user: number, name: string, mobile: string, regions: string, address: string]

const first: Line[] = [
  [demo.member, '林小满', '13800000001', '浙江省 杭州市 西湖区', '文三路478号华星时代广场A座1202室'],
  [demo.member, '林小满', '13800000001', '浙江省 杭州市 余杭区', '良渚街道春风里小区6幢2单元901室'],
  [demo.member, '林建国', '13900008866', '江苏省 苏州市 姑苏区', '平江路118号'],
  [demo.member, '古丽', '13900007755', '新疆维吾尔自治区 乌鲁木齐市 天山区', '解放南路86号'],
  [demo.merchant, '顾掌柜', '13800000003', '云南省 普洱市 思茅区', '茶城大道88号山野茶铺'],
  [demo.friend, '陈大海', '13800000004', '浙江省 杭州市 滨江区', '江南大道3688号3幢1801室'],
]

/** Everybody else lives in one long street. */
const others = (world: World) =>
  world.people
    .filter(({ id }) => id > 10)
    .map(({ id, nickname, mobile }): Line => [
      id,
      nickname,
      mobile,
      '浙江省 杭州市 拱墅区',
      `湖墅南路${id}号`,
    ])

/**
 * A person's first line becomes the default: four lines of one user at 0 to 3 all find index 0, so
 * only that one gets 1. Region names must be spelled as in the list, or the lookup fails.
 */
export const seedAddresses = (world: World): OwnedAddress[] =>
  [...first, ...others(world)].map(([user, name, mobile, names, address], index, lines) => {
    const [province, city, district] = names.split(' ') as [string, string, string]
    const inProvince = regions.find(region => region.name === province)!
    const inCity = inProvince.child.find(region => region.name === city)!
    return {
      ...blank,
      id: nextId(world),
      user,
      name,
      mobile,
      default: lines.findIndex(line => line[0] === user) === index ? 1 : 0,
      province,
      city,
      district,
      province_id: inProvince.id,
      city_id: inCity.id,
      area_id: inCity.child.find(region => region.name === district)!.id,
      formatted_address: province + city + district,
      address,
      address_full: address,
    }
  })
