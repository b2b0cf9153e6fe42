import type { RegistrationApi } from '../../src/api/registration'
import type { Answers } from '../question'
import { serviceGroups } from '../world/merchants/services'
import { dropPick, pickedPlace } from '../world/people/picks'
import { codedRegions } from '../world/site/regions'

export const registrationAnswers: Answers<RegistrationApi> = {
  'GET /merch/pcd': () => codedRegions,
  'GET /index/getAllGroupStore': () => serviceGroups,
  'GET /index/getPeriphery': ({ world, me }) => {
    const place = pickedPlace(world, me().id)
    return place ? { address: place.address, lonlat: `${place.lng},${place.lat}` } : null
  },
  'POST /index/setPeriphery': ({ world, me }) => dropPick(world, me().id),
}
