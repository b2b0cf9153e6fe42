import type { PickupApi } from '../../src/api/pickup'
import { type Answers, pagedAs } from '../question'
import { handOver, pickedUp } from '../world/orders/pickups'
import { record } from './order'

export const pickupAnswers: Answers<PickupApi> = {
  'POST /corvex/order/verifyList': ({ world, send, myShop }) =>
    pagedAs(pickedUp(world, myShop()), send.page, order => record(world, order)),

  'POST /corvex/order/verifyOrder': ({ world, send, myShop }) =>
    void handOver(world, send.verify_code, myShop()),
}
