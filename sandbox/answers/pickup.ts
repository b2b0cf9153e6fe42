import type { PickupApi } from '../../src/api/pickup'
import { paged, type Answers } from '../question'
import { handOver, pickedUp } from '../world/orders/pickups'
import { record } from './order'

export const pickupAnswers: Answers<PickupApi> = {
  'POST /corvex/order/verifyList': ({ world, send, myShop }) => {
    const page = paged(pickedUp(world, myShop()), send.page)
    return { ...page, data: page.data.map(order => record(world, order)) }
  },

  'POST /corvex/order/verifyOrder': ({ world, send, myShop }) =>
    void handOver(world, send.verify_code, myShop()),
}
