import type { World } from '..'
import { freeShop } from '../../../src/api/shop'
import { free } from '../goods/catalogue/mall'

/** What everybody else has lately taken out of the free mall: something each. */
export const everydayExchanges = (world: World) =>
  world.people
    .filter(({ id }) => id > 10)
    .map(({ id }, index) => {
      const place = (index * 5) % free.length
      return {
        user: id,
        sku: (freeShop * 100 + place + 1) * 100 + 1,
        coupons: free[place]!.price,
        daysAgo: 0.01 + index * 0.04,
      }
    })
