import type { Seeds } from '..'
import type { OwnedAddress } from './addresses'
import type { SmsCode } from './codes'
import { seedAddresses, seedPeople, seedRelations } from './demo'
import type { Person } from './people'
import type { Relation } from './relations'
import type { Session } from './sessions'

export interface PeopleRoom {
  people: Person[]
  sessions: Session[]
  codes: SmsCode[]
  relations: Relation[]
  addresses: OwnedAddress[]
}

export const people: Seeds<PeopleRoom> = {
  people: seedPeople,
  sessions: () => [],
  codes: () => [],
  relations: seedRelations,
  addresses: seedAddresses,
}
