import type { Paged } from '.'
import type { Order } from './order'

/** For merchants whose buyers come and fetch what they have bought. */
export interface PickupApi {
  /** What has been handed over: all of it, or what this code was for. */
  'POST /corvex/order/verifyList': { send: { page: number; verify_code?: string }; data: Paged<Order> }
  'POST /corvex/order/verifyOrder': { send: { verify_code: string }; data: null }
}
