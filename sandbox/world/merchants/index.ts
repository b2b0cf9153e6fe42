import type { Seeds } from '..'
import type { StoreGoods } from '../../../src/api/console'
import { seedFollows, seedMerchants, seedShops, seedStoreGoods, seedStores } from './demo'
import type { Follow } from './follows'
import type { Merchant } from './merchants'
import type { Shop } from './shops'
import type { Store } from './stores'

export interface MerchantsRecords {
  merchants: Merchant[]
  shops: Shop[]
  stores: Store[]
  storeGoods: StoreGoods[]
  follows: Follow[]
}

export const merchants: Seeds<MerchantsRecords> = {
  merchants: seedMerchants,
  shops: seedShops,
  stores: seedStores,
  storeGoods: seedStoreGoods,
  follows: seedFollows,
}
