/*
 * Gives the tracking of one order, looked up by the caller's id and the request's, as 'goods' or
 * 'groups' according to the route.
 */
import type { ParcelApi } from '../../src/api/parcel'
import type { Answers } from '../question'
import { orderOf } from '../world/orders/orders'
import { trackingOf } from '../world/orders/parcels'

export const parcelAnswers: Answers<ParcelApi> = {
  'POST /corvex/order/getLogistics': ({ world, send, me }) =>
    trackingOf(world, orderOf(world, me().id, send.id, 'goods')),
  'POST /corvex/groups/order/getLogistics': ({ world, send, me }) =>
    trackingOf(world, orderOf(world, me().id, send.id, 'groups')),
}
