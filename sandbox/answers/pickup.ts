import type { PickupApi } from '../../src/api/pickup'
import { type Answers, pagedAs } from '../question'
import { handOver, pickedUp } from '../world/orders/pickups'
import { record } from './order'

export const pickupAnswers: Answers<PickupApi> = {
  /** How the buyer has paid, and the codes of others, are nothing that a shop needs. */
  'POST /corvex/order/verifyList': ({ world, send, myShop }) => {
    const found = pickedUp(world, myShop()).filter(
      ({ verifycode }) => !send.verify_code || verifycode === send.verify_code,
    )
    return pagedAs(found, send.page, order => {
      const { pay, ...told } = record(world, order)
      return { ...told, verifycode: '', pay: { ...pay, pay_no: '' } }
    })
  },

  'POST /corvex/order/verifyOrder': ({ world, send, myShop }) =>
    void handOver(world, send.verify_code, myShop()),
}
