import type { Seeds } from '..'
import { seedFollows, seedMerchants, seedShops, seedStores } from './demo'
import type { Follow } from './follows'
import type { Merchant } from './merchants'
import type { Shop } from './shops'
import type { Store } from './stores'

export interface MerchantsRecords {
  merchants: Merchant[]
  shops: Shop[]
  stores: Store[]
  follows: Follow[]
}

export const merchants: Seeds<MerchantsRecords> = {
  merchants: seedMerchants,
  shops: seedShops,
  stores: seedStores,
  follows: seedFollows,
}
