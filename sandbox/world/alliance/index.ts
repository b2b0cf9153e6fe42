import type { Seeds, World } from '..'
import { merchantById } from '../merchants/merchants'
import { personById } from '../people/people'
import type { Entry } from './entries'
import { type BackOffice, newPassword } from './shops'

export interface AllianceRecords {
  entries: Entry[]
  backOffices: BackOffice[]
}

const seedBackOffices = (world: World): BackOffice[] =>
  world.shops.map(({ id }) => {
    const user = merchantById(world, id)!.owner
    return { user, mobile: personById(world, user)!.mobile, password: newPassword() }
  })

export const alliance: Seeds<AllianceRecords> = { entries: () => [], backOffices: seedBackOffices }
