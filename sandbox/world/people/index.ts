import type { Seeds } from '..'
import type { OwnedAddress } from './addresses'
import type { SmsCode } from './codes'
import { seedAddresses, seedPeople, seedRelations } from './demo'
import type { Person } from './people'
import type { PickedPlace } from './picks'
import type { Relation } from './relations'
import type { Session } from './sessions'

export interface PeopleRecords {
  people: Person[]
  /** What those were known by who have left for good. */
  farewells: string[]
  sessions: Session[]
  codes: SmsCode[]
  relations: Relation[]
  addresses: OwnedAddress[]
  picks: PickedPlace[]
}

export const people: Seeds<PeopleRecords> = {
  people: seedPeople,
  farewells: () => [],
  sessions: () => [],
  codes: () => [],
  relations: seedRelations,
  addresses: seedAddresses,
  picks: () => [],
}
