import type { Seeds } from '..'
import { seedTeams } from './demo'
import type { Team } from './teams'

export interface GroupsRecords {
  teams: Team[]
}

export const groups: Seeds<GroupsRecords> = {
  teams: seedTeams,
}
