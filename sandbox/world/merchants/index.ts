import type { Seeds } from '..'
import type { StoreGoods } from '../../../src/api/console'
import { seedCheckins, seedMerchants, seedShops, seedStoreGoods, seedStoreReviews, seedStores } from './demo'
import type { Merchant } from './merchants'
import type { Shop } from './shops'
import type { Store } from './stores'
import type { Checkin, StoreReview } from './visits'

export interface MerchantsRecords {
  merchants: Merchant[]
  shops: Shop[]
  stores: Store[]
  storeGoods: StoreGoods[]
  checkins: Checkin[]
  storeReviews: StoreReview[]
}

export const merchants: Seeds<MerchantsRecords> = {
  merchants: seedMerchants,
  shops: seedShops,
  stores: seedStores,
  storeGoods: seedStoreGoods,
  checkins: seedCheckins,
  storeReviews: seedStoreReviews,
}
