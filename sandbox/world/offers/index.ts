import type { Seeds } from '..'
import { seedOutsidePurchases } from './demo'
import type { OutsidePurchase } from './orders'

export interface OfferRecords {
  outsidePurchases: OutsidePurchase[]
}

export const offers: Seeds<OfferRecords> = {
  outsidePurchases: seedOutsidePurchases,
}
