import type { AddressApi } from '../../src/api/address'
import { paged, type Answers } from '../question'
import { addressesOf, removeAddress, saveAddress } from '../world/people/addresses'

export const addressAnswers: Answers<AddressApi> = {
  'GET /corvex/address/getaddress': ({ world, send, me }) => paged(addressesOf(world, me().id), send.page),

  'POST /corvex/address/address': ({ world, send, me }) => saveAddress(world, me().id, send.data),

  'POST /corvex/address/deladdress': ({ world, send, me }) => removeAddress(world, me().id, send.id),
}
