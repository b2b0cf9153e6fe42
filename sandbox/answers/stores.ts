/*
 * Answers for stores with a counter: finding them by place or name, showing one, checking in and
 * reviewing, and telling which city a point lies in. Positions arrive as text or numbers and are
 * made into a Point first, since distance and city are both worked out from that. Lists start out
 * nearest first, and a chosen sorting is laid over that. Requests about a single store share one
 * lookup that refuses an unknown id.
 */
import type { Point, StoresApi } from '../../src/api/stores'
import { refuse } from '../outcome'
import { number, paged, pagedAs, type Answers } from '../question'
import type { World } from '../world'
import { fits } from '../world/fits'
import { serviceGroups } from '../world/merchants/services'
import { checkIn, checkReview, review, reviewRow, reviewsOf } from '../world/merchants/visits'
import { countPaid } from '../world/site/news'
import { cityAt, cityById } from '../world/site/regions'
import { storeBanners } from '../world/site/site'
import { dividends } from '../world/merchants/dividends'
import {
  newStores,
  storeById,
  storeCategories,
  storeDetail,
  storeRow,
  type Store,
} from '../world/merchants/stores'

/**
 * Both parts go through number, so text from a query and real numbers end up alike.
 */
const pointOf = ({ lat, lng }: { lat?: string | number; lng?: string | number }): Point => ({
  lat: number(lat),
  lng: number(lng),
})

const storeOf = (world: World, { shop_id }: { shop_id: number | string }) =>
  storeById(world, number(shop_id)) ?? refuse('店铺不存在')

/**
 * The distance exists only on the row, not on the store, so rows are made before sorting. map
 * gives a new array, and world.stores keeps its order.
 */
const byDistance = (world: World, stores: Store[], from: Point) =>
  stores.map(store => storeRow(world, store, from)).sort((a, b) => a.distance - b.distance)

export const storesAnswers: Answers<StoresApi> = {
  'GET /shop/banner': ({ origin }) => storeBanners(origin),
  'POST /index/getGroupStore': ({ world }) => storeCategories(world),
  'GET /shop/shopAvatar': ({ world }) => world.stores.map(({ id, avatar }) => ({ id, avatar })),
  'GET /shop/newShop': ({ world }) => newStores(world).map(({ avatar, shopname }) => ({ avatar, shopname })),
  'POST /rent/discounts': ({ world, send }) => ({
    data: dividends(world, send.type === 3 ? 'rent' : 'dividend'),
  }),

  'GET /shop/list': ({ world, send }) => {
    const { city_id, cate_id, is_recommend, max_discount } = send
    // The app sends an id but stores carry the city's name. With no id, or one that cityById
    // doesn't know, city is undefined and stores of all cities pass.
    const city = city_id && cityById(number(city_id))?.name
    const rows = byDistance(
      world,
      world.stores.filter(
        store =>
          (city === undefined || store.city === city) && (!cate_id || store.cate_id === number(cate_id)),
      ),
      pointOf(send),
    )
    // The sort is stable, so equal values stay nearest first. Discounts 8, 9 and 9 at 1, 2 and 3
    // km give the store at 2, then 3, then 1. When both flags are set the discount wins.
    if (max_discount === '1') rows.sort((a, b) => b.discount - a.discount)
    else if (is_recommend === '1') rows.sort((a, b) => b.score - a.score)
    // Paging comes last; sorting after it would order only the stores on one page.
    return paged(rows, send.page)
  },
  'GET /shop/search': ({ world, send }) => {
    const found = world.stores.filter(({ shopname }) => fits(send.keyword, shopname))
    return { data: byDistance(world, found, pointOf(send)) }
  },
  'GET /user/getUserShopInfo': ({ world, myShop }) => ({
    id: (storeById(world, myShop().id) ?? refuse('您还没有数店')).id,
  }),
  'GET /shop/detail': ({ world, send }) => storeDetail(world, storeOf(world, send)),
  'GET /shop/views': ({ world, send }) => void storeOf(world, send).views++,
  'GET /shop/storeNum': ({ world, send, me }) => checkIn(world, storeOf(world, send), me().id),
  'POST /shop/commentList': ({ world, send }) =>
    pagedAs(reviewsOf(world, storeOf(world, send).id), send.page, row => reviewRow(world, row)),
  'POST /shop/comment': ({ world, send, me, once }) => {
    const { id } = me()
    const store = storeOf(world, send)
    // The store and the words are checked before once() and the writing, so a refused review
    // reaches neither.
    const words = checkReview(send)
    once()
    review(world, store, id, words)
  },
  'GET /shop/totalUserCount': ({ world }) => countPaid(world),
  'POST /index/getAllGroupStore': () => serviceGroups,

  'POST /index/getAddressByBaidu': ({ send }) => {
    // cityAt calls the city's name name, while this reply has to call it city.
    const { province, name: city } = cityAt(pointOf(send))
    return { addressComponent: { province, city }, location: pointOf(send) }
  },
  // The city of a point is asked about stores around that point.
  'POST /index/regeo': ({ send: { location = '' } }) => {
    // Latitude comes first here: "31.2,121.5" gives lat 31.2 and lng 121.5. A missing location is
    // taken as empty text, so split still works.
    const [lat, lng] = location.split(',')
    return { ...cityAt(pointOf({ lat, lng })), ...pointOf({ lat, lng }) }
  },
}
