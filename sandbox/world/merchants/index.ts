import type { Seeds } from '..'
import type { StoreGoods } from '../../../src/api/console'
import { seedMerchants, seedShops, seedStoreGoods, seedStores } from './demo'
import type { Merchant } from './merchants'
import type { Shop } from './shops'
import type { Store } from './stores'

export interface MerchantsRecords {
  merchants: Merchant[]
  shops: Shop[]
  stores: Store[]
  storeGoods: StoreGoods[]
}

export const merchants: Seeds<MerchantsRecords> = {
  merchants: seedMerchants,
  shops: seedShops,
  stores: seedStores,
  storeGoods: seedStoreGoods,
}
