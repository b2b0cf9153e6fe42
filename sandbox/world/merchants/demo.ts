import type { World } from '..'
import type { StoreGoods } from '../../../src/api/console'
import { ownShop } from '../../../src/api/shop'
import type { Point } from '../../../src/api/stores'
import { day, midnight, nextId, now } from '../clock'
import { crowd } from '../people/demo'
import { cityAt, cityById } from '../site/regions'
import type { Shop } from './shops'
import { praise } from './demo/reviews'
import { cities, type StoreOpening, keepers } from './demo/stores'
import { shops } from './demo/shops'
import type { Merchant } from './merchants'
import { serviceByName, serviceGroups } from './services'
import type { Store } from './stores'
import type { Checkin, StoreReview } from './visits'

/** Whoever keeps only a store goes by the merchant's number too. */
export const seedMerchants = (): Merchant[] => [
  ...Object.entries(shops).map(([id, { owner, staff = [] }]) => ({ id: Number(id), owner, staff })),
  ...keepers.map(({ id }) => ({ id, owner: id, staff: [] })),
]

export const seedShops = (): Shop[] =>
  Object.entries(shops).map(([key, shop]) => {
    const id = Number(key)
    const [score_describe, score_service, score_logistics] = shop.scores
    return {
      id,
      shopname: shop.name,
      avatar: `/demo/goods/${shop.icon}/0.svg`,
      city: shop.city,
      bio: `<p>${shop.bio}</p>`,
      state: shop.state,
      isself: id === ownShop ? 1 : 0,
      category: shop.category.map((name, index) => ({ id: id * 10 + index + 1, name })),
      categoryStyle: 1,
      user_no: String(700_000 + id),
      fans: shop.fans,
      score_describe,
      score_service,
      score_logistics,
      services: shop.services,
      discount: 3,
    }
  })

/** Addresses begin with the district. */
function districtAt(address: string, middle: Point) {
  const city = cityById(cityAt(middle).id)!
  return (city.child.find(({ name }) => address.startsWith(name)) ?? city).id
}

/** The tea shop has brought its customers together. */
const teaShop = 4

export function seedStores(world: World): Store[] {
  return cities
    .flatMap(({ stores, ...middle }) => stores.map(store => ({ store, middle })))
    .map(({ store, middle }, index) => {
      const view = (number: number) => `/demo/goods/${store.icon}/${number}.svg`
      const offers = (what: StoreOpening['has'][number]) => (store.has.includes(what) ? 1 : 0)
      const views = 300 + ((index * 977) % 4100)
      return {
        id: store.id,
        cate_id: serviceByName(store.service)!.id,
        shopname: store.name,
        avatar: view(0),
        city: cityAt(middle).name,
        extra: {
          detail_addr: store.address,
          service_phone: `400-${String(8_200_000 + index * 73_119)}`,
        },
        lat: Number((middle.lat + store.north / 111.2).toFixed(6)),
        lng: Number((middle.lng + store.east / 91.4).toFixed(6)),
        ...store.rates,
        score: store.score,
        business_time: store.hours,
        is_free_park: offers('parking'),
        is_wifi: offers('wifi'),
        is_charging: offers('charging'),
        is_outward: offers('delivery'),
        bio: store.bio,
        store_environment: [1, 2, 3].map(view),
        district: districtAt(store.address, middle),
        group_qrcode: store.id === teaShop ? '/assets/addons/corvex/img/common/group.png' : '',
        own: { is_open_income: 1, min_pay: '20', use_money: '5', user_num: '1' },
        views,
        createtime: now(world) - (2 + ((index * 37) % 200)) * day,
      }
    })
}

/** Who has been where today, also when that has just begun. */
export const seedCheckins = (world: World): Checkin[] =>
  world.stores.flatMap(({ id, views }) =>
    crowd(world)
      .slice(0, views % 9)
      .map(({ id: user }, visit) => ({
        ...{ shop_id: id, user },
        createtime: Math.max(midnight(world), now(world) - visit * 2400),
      })),
  )

/** Each store has a few, by different people. */
export const seedStoreReviews = (world: World): StoreReview[] =>
  world.stores.flatMap(({ id, cate_id, store_environment }, index) => {
    const words = praise[serviceGroups[Math.floor(cate_id / 100) - 1]!.name]!
    const people = crowd(world)
    return words.slice(index % 2).map((content, turn) => ({
      id: nextId(world),
      shop_id: id,
      user: people[(index * 3 + turn) % people.length]!.id,
      score: (index + turn) % 4 === 3 ? 4 : 5,
      content,
      images: turn ? [] : store_environment.slice(0, index % 4),
      contact: '',
      createtime: now(world) - (turn * 9 + (index % 7) + 1) * day + index * 611,
    }))
  })

/** What stores recommend has been looked at. The tea shop has more to show. */
export const seedStoreGoods = (world: World): StoreGoods[] => [
  ...cities.flatMap(({ stores }) =>
    stores.flatMap(({ id, recommends }) =>
      Object.entries(recommends).map(([icon, title]) => goods(world, id, icon, title, { status: 1 })),
    ),
  ),
  goods(world, teaShop, 'teacup-without-handle', '进店一杯茶', { status: 1, type: 1, option: '100ml' }),
  goods(world, teaShop, 'honey-pot', '山花蜜', { option: '500g', market_price: '68.00' }),
  goods(world, teaShop, 'moon-cake', '中秋茶点礼盒', { status: 2, option: '8枚', market_price: '128.00' }),
]

const goods = (
  world: World,
  shop_id: number,
  icon: string,
  title: string,
  facts: Partial<StoreGoods>,
): StoreGoods => ({
  ...{ id: nextId(world), shop_id, title, thumb: `/demo/goods/${icon}/1.svg`, option: '', market_price: '' },
  ...{ type: 2, status: 0 },
  ...facts,
})
